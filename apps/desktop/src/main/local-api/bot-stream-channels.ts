import type { IpcMain } from "electron";
import { LOCAL_API_CHANNELS } from "../../wire/local-api";
import { onMessage } from "../on-message";
import { type BotStreamOptions, createBotStreams } from "./bot-stream";
import type { Authority } from "./document-owner";
import type { LocalApiFeature } from "./feature";

/** The live streams as a part of the local API, with channels of their own. */
export const mountBotStreams = (
  ipc: Pick<IpcMain, "handle" | "removeHandler" | "on" | "off">,
  authority: Authority,
  options: BotStreamOptions,
): LocalApiFeature => {
  const streams = createBotStreams(options);
  const { streamOpen, streamClose, streamAck } = LOCAL_API_CHANNELS;

  ipc.handle(streamOpen, (event, wire) => {
    const owner = authority(event);
    if (!owner) return { ok: false, code: "untrusted_sender" };
    streams.releaseStale();
    return streams.open(owner, wire);
  });
  const stopClose = onMessage(ipc, streamClose, (event, id) => {
    const owner = authority(event);
    if (owner) streams.close(owner, id);
  });
  const stopAck = onMessage(ipc, streamAck, (event, wire) => {
    const owner = authority(event);
    if (owner) streams.acknowledge(owner, wire);
  });

  return {
    ...streams,
    dispose() {
      ipc.removeHandler(streamOpen);
      stopClose();
      stopAck();
      streams.dispose();
    },
  };
};
