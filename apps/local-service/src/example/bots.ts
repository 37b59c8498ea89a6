import { newBot } from "../bots/new-bot";
import { found } from "../server/refusal";
import type { Service } from "../service";
import { exampleId } from "../store/ids";

/** One bot is in a meeting at the moment, another came back from one some days ago. */
export function seedBots({ store }: Service): void {
  const add = (number: number, state: "recording" | "ready", meeting_url: string) => {
    const { id, started_at, created_at } = found(store.meetings.get(exampleId("meeting", number)));
    const started = started_at ?? created_at;
    store.bots.put(
      newBot({
        id,
        request_id: id,
        meeting_url,
        state,
        state_at: started,
        started_at: started,
        language: "ja",
      }),
    );
  };
  add(11, "recording", "https://meet.google.com/abc-defg-hij");
  add(15, "ready", "https://zoom.us/j/9123456780");
}
