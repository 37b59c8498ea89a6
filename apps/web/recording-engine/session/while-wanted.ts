/** The answer, or a failure as soon as nobody waits for it any more. */
export async function whileWanted<Answer>(signal: AbortSignal, answer: Promise<Answer>): Promise<Answer> {
  let giveUp = () => {};
  const unwanted = new Promise<never>((_, reject) => {
    giveUp = () => reject(signal.reason);
    signal.addEventListener("abort", giveUp);
  });
  try {
    return await Promise.race([answer, unwanted]);
  } finally {
    signal.removeEventListener("abort", giveUp);
  }
}
