/** A sentence of a shared meeting, as the service tells it. */
export const sharedSentence = (
  seq: number,
  text_original: string,
  text_translation: string | null = null,
) => ({
  id: `s${seq}`,
  seq,
  speaker_key: "1",
  t_start_ms: seq * 1000,
  t_end_ms: seq * 1000 + 900,
  text_original,
  text_translation,
});
