import { useState } from "react";

/**
 * A form that has begun its meeting is done, but on screen until the meeting's own page is there. Whoever asks for the
 * form again before that wants another meeting, and gets an empty one. `visit` is another object each time that the page
 * is asked for.
 */
export function useNextForm(visit: object) {
  const [form, setForm] = useState({ number: 0, doneIn: null as object | null });
  if (form.doneIn && form.doneIn !== visit) setForm({ number: form.number + 1, doneIn: null });
  return { number: form.number, onDone: () => setForm({ ...form, doneIn: visit }) };
}
