import { ref } from 'vue'

/** How many decisions have been sent, so that a list below the record's page knows when it may be out of date. */
export const decisionsSent = ref(0)
