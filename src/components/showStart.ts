/** Scrolls back to where something begins. By hand, as the browser would also shift the page around it. */
export function showStart(element: Element | null) {
  const area = element?.closest('.scroll-area')
  if (!element || !area) return
  area.scrollTop += Math.min(element.getBoundingClientRect().top - area.getBoundingClientRect().top, 0)
}
