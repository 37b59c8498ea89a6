export interface StreamEvent {
  name: string;
  data: string | null;
}

/** The named events of a service's stream. Whoever stops reading early releases the body. */
export async function* readEventStream(
  body: ReadableStream<Uint8Array>,
  onChunk?: () => void,
): AsyncGenerator<StreamEvent> {
  const reader = body.getReader();
  const decoder = new TextDecoder();
  let text = "";
  try {
    while (true) {
      const { done, value } = await reader.read();
      if (done) return;
      onChunk?.();
      const blocks = (text + decoder.decode(value, { stream: true })).split("\n\n");
      text = blocks.pop() as string;
      for (const block of blocks) {
        const name = field(block, "event: ");
        if (name) yield { name, data: field(block, "data: ") };
      }
    }
  } finally {
    await reader.cancel().catch(() => {});
  }
}

function field(block: string, start: string): string | null {
  const line = block.split("\n").find((candidate) => candidate.startsWith(start));
  return line?.slice(start.length) ?? null;
}
