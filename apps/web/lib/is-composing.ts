/** Whether a key is still for the input method. Some platforms tell it of the one that ends a conversion only by its code. */
export const isComposing = ({
  isComposing,
  keyCode,
}: Pick<KeyboardEvent, "isComposing" | "keyCode">): boolean => isComposing || keyCode === 229;
