/** Whether the user has scrolled to the end of a text. A text that fits the screen needs no scrolling. */
export function isReadToEnd(text: Pick<Element, 'scrollTop' | 'scrollHeight' | 'clientHeight'>): boolean {
  const distance = text.scrollHeight - text.clientHeight;
  return distance <= 0 || text.scrollTop > distance * 0.95;
}
