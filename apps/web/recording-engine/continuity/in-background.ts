import type { Engine } from "../engine";

/**
 * Does something that concerns the live connection without the member's knowledge. Whatever comes of it, the recording
 * goes on: with the connection that is live then, or by getting another.
 */
export async function inBackground(
  { events, phase, route }: Engine,
  work: () => Promise<void>,
): Promise<void> {
  await phase.run("preparing", async () => {
    const { stretch } = phase;
    const isDone = await work().then(
      () => true,
      () => false,
    );
    // Who has paused meanwhile may be recording again, and somebody else at work.
    if (phase.stretch !== stretch || !phase.is("preparing", "switching")) return;
    phase.enter("recording");
    // While somebody was at work nobody has acted upon a connection that was lost.
    if (isDone && route.isOpen) route.pump();
    else events.connectionLost();
  });
}
