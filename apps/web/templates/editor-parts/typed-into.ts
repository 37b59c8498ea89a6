import type { ChangeEvent, CompositionEvent } from "react";
import { isComposing } from "../../lib/is-composing";

type Field = HTMLInputElement | HTMLTextAreaElement;

/**
 * For a field whose text may not hold everything: `clean` changes it before the eyes of whoever types, who stays where he
 * is in it. An input method finishes its word first; it would lose it.
 */
export const typedInto = <Element extends Field>(
  clean: (text: string) => string,
  onText: (text: string) => void,
) => ({
  onChange({ currentTarget, nativeEvent }: ChangeEvent<Element>) {
    onText(isComposing(nativeEvent) ? currentTarget.value : cleaned(currentTarget, clean));
  },
  onCompositionEnd: ({ currentTarget }: CompositionEvent<Element>) => onText(cleaned(currentTarget, clean)),
});

function cleaned(field: Field, clean: (text: string) => string): string {
  const { value, selectionStart } = field;
  const text = clean(value);
  if (text !== value) {
    field.value = text;
    const caret = Math.max(0, (selectionStart ?? value.length) + text.length - value.length);
    field.setSelectionRange(caret, caret);
  }
  return text;
}
