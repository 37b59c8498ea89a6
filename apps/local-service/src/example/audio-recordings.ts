import { addMadeUpRecording } from "../rules/recording/made-up-recording";
import { found } from "../server/refusal";
import type { Service } from "../service";
import { MINUTE } from "../store/clock";
import { exampleId } from "../store/ids";

/** The regular meeting was recorded twice, because somebody stopped too early. */
export function seedAudioRecordings({ store }: Service): void {
  const add = (number: number, meeting: number, fromMinute: number, toMinute: number) =>
    addMadeUpRecording(
      store,
      found(store.meetings.get(exampleId("meeting", meeting))),
      (toMinute - fromMinute) * MINUTE,
      { id: exampleId("recording", number), start_ms: fromMinute * MINUTE, state: "ready" },
    );
  add(1, 1, 0, 42);
  add(2, 1, 42, 52);
  add(3, 2, 0, 34);
  add(4, 15, 0, 38);
}
