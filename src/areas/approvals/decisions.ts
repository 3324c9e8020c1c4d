import { ref } from 'vue'

/** How many decisions have been made, so that a list below the record's page knows when it is out of date. */
export const decisionsMade = ref(0)
