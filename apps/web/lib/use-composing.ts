import { useState } from "react";

/** Whether an input method still holds half a word in the field that gets `whileComposing`. */
export function useComposing() {
  const [isComposing, setComposing] = useState(false);
  const whileComposing = {
    onCompositionStart: () => setComposing(true),
    onCompositionEnd: () => setComposing(false),
  };
  return { isComposing, whileComposing };
}
