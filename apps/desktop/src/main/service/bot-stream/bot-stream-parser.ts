import { MAX_STREAM_EVENT_ID_LENGTH, MAX_STREAM_EVENT_LENGTH } from "@rurove/desktop-contract/bot-stream";

export interface ServerSentEvent {
  readonly type: string;
  readonly data: string;
  readonly lastEventId: string;
}

/** The service sends more in one piece than anybody is meant to hold. */
export class SseOverflow extends Error {}

/**
 * Reads server-sent events from bytes that may be cut anywhere. What it holds is bounded: one unfinished line and
 * the data of one event.
 */
export const createSseParser = (
  maxLength = MAX_STREAM_EVENT_LENGTH,
  maxIdLength = MAX_STREAM_EVENT_ID_LENGTH,
) => {
  const decoder = new TextDecoder();
  let unfinished = "";
  /** The last line ended with a CR; an LF right after it is still a part of that end. */
  let afterReturn = false;
  let type = "";
  /** Each of its lines with an LF. */
  let data = "";
  let lastEventId = "";

  const readField = (line: string) => {
    const colon = line.indexOf(":");
    const field = colon < 0 ? line : line.slice(0, colon);
    const value = colon < 0 ? "" : line.slice(colon + 1).replace(/^ /, "");
    if (field === "event") {
      type = value;
    } else if (field === "data") {
      data += `${value}\n`;
      if (data.length > maxLength + 1) throw new SseOverflow("event data");
    } else if (field === "id" && !value.includes("\0")) {
      if (value.length > maxIdLength) throw new SseOverflow("event id");
      lastEventId = value;
    }
  };

  const dispatch = (): ServerSentEvent | null => {
    const event = data === "" ? null : { type: type || "message", data: data.slice(0, -1), lastEventId };
    type = "";
    data = "";
    return event;
  };

  return {
    /** The events that these bytes complete. */
    push(chunk: Uint8Array): ServerSentEvent[] {
      const text = decoder.decode(chunk, { stream: true });
      if (text === "") return [];
      const lines = (unfinished + (afterReturn ? text.replace(/^\n/, "") : text)).split(/\r\n|\r|\n/);
      afterReturn = text.endsWith("\r");
      unfinished = lines.pop() ?? "";

      const events: ServerSentEvent[] = [];
      for (const line of lines) {
        const event = line === "" ? dispatch() : null;
        if (event) events.push(event);
        // A line that begins with a colon is a comment: its field has no name.
        if (line !== "") readField(line);
      }
      // With its field name: whether an event is too long must not hang on where the network cut it.
      if (unfinished.length > "data: ".length + maxLength) throw new SseOverflow("line");
      return events;
    },
  };
};
