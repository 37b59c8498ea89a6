import { recordedSound } from "../../rules/recording/recorded-sound";
import { found } from "../../server/refusal";
import type { Resource, Service } from "../../service";
import { forgetHeardSound, heardSound } from "../../speech/heard-sound";

/** Gives back the samples that arrived for a meeting, to be compared with those that were played. */
export const createHeardSound = (service: Service): Resource => ({
  start: () => service.later(0, () => forgetHeardSound(service.filesFolder)),

  levers(control) {
    control.get("/heard/:meeting", async (c) => {
      const meeting = c.req.param("meeting");
      const recordings = service.store.recordings.where(({ session_id }) => session_id === meeting);
      return c.json({
        speech: await heardSound(service.filesFolder, meeting).list(),
        recordings: recordings.map(({ id, state, parts }) => ({ id, state, parts })),
      });
    });

    control.get("/heard/:meeting/:name", async (c) => {
      const name = c.req.param("name");
      const recording = service.store.recordings.get(name);
      const sound = recording && recordedSound(service, recording);
      const samples = sound
        ? await sound.read(0, sound.length)
        : found(await heardSound(service.filesFolder, c.req.param("meeting")).read(name));
      return c.body(new Uint8Array(samples), 200, { "content-type": "application/octet-stream" });
    });
  },
});
