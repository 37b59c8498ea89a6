/**
 * Whether a key or a change of text is still for the input method. Some platforms tell it of the key that ends a
 * conversion only by its code. Lint keeps everybody from asking the event alone.
 */
export function isComposing(event: Event): boolean {
  const { isComposing, keyCode } = event as Partial<KeyboardEvent>;
  return isComposing === true || keyCode === 229;
}
