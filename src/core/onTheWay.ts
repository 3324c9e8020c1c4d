import { computed, shallowReactive } from 'vue'

const kinds = shallowReactive(new Set<() => string | false>())

/** For what leaves the phone by itself, whichever page is open: its words while there is some, as "2条消息". */
export function leavesByItself(words: () => string | false) {
  kinds.add(words)
}

/** All of that in words, or none. Whoever signs out holds it back. */
export const onTheWay = computed(() => [...kinds].flatMap((words) => words() || []).join('、'))
