const SAMPLE_RATE = 16_000;
const LINES = 20;
/** A tenth of a second: enough to tell two lines apart, and how long each was heard. */
const WINDOW = 1_600;
const AUDIBLE = 0.1;
/** In windows: a virtual microphone stutters where all cores are busy, and between two lines lies over a second. */
const STUTTER = 3;

/** How loud one tone is in a sound, from 0 to 1. */
export const strength = (samples: Int16Array, hertz: number): number => {
  let sine = 0;
  let cosine = 0;
  for (const [at, sample] of samples.entries()) {
    const angle = (2 * Math.PI * hertz * at) / SAMPLE_RATE;
    sine += sample * Math.sin(angle);
    cosine += sample * Math.cos(angle);
  }
  return (2 * Math.hypot(sine, cosine)) / samples.length / 32_768;
};

/** The lines that were hummed in a recording, in their order, each with its length in ms. */
const hummedLines = (sound: ArrayBuffer): { line: number; ms: number }[] => {
  const lines: { line: number; ms: number }[] = [];
  let silent = 0;
  for (let from = 0; from + WINDOW * 2 <= sound.byteLength; from += WINDOW * 2) {
    const samples = new Int16Array(sound, from, WINDOW);
    const strengths = Array.from({ length: LINES }, (_, line) => strength(samples, 400 + 50 * line));
    const loudest = Math.max(...strengths);
    const line = loudest < AUDIBLE ? -1 : strengths.indexOf(loudest);
    if (line < 0) {
      silent += 1;
      continue;
    }
    const current = lines.at(-1);
    if (current?.line === line && silent <= STUTTER) current.ms += 100;
    else lines.push({ line, ms: 100 });
    silent = 0;
  }
  return lines;
};

/**
 * The numbers of the lines in the recordings of a meeting's sound that are finished. A line that was cut or doubled
 * shows in its length, and comes with it.
 */
export const savedLines = async (service: string, meeting: string): Promise<(number | string)[]> => {
  const heard = `${service}/_control/heard/${meeting}`;
  const { recordings } = await (await fetch(heard)).json();
  const lines: ReturnType<typeof hummedLines> = [];
  for (const { id, state } of recordings)
    if (state === "ready" || state === "finalizing")
      lines.push(...hummedLines(await (await fetch(`${heard}/${id}`)).arrayBuffer()));
  return lines.map(({ line, ms }) => (ms >= 700 && ms <= 1_100 ? line : `${line} for ${ms} ms`));
};
