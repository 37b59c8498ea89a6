import { useEffect, useState } from "react";
import { createPlayer, type Player } from "./create-player";

/** What was said stays on this device. */
const createAudio = () => Object.assign(new Audio(), { disableRemotePlayback: true });

/**
 * Plays for as long as the component is there. `getAddress` asks for an address of a recording's sound, which may be good
 * for a minute only; the first one given stays.
 */
export function usePlayer(getAddress: (recordingId: string) => Promise<string>): Player {
  const [player] = useState(() => createPlayer({ audio: createAudio(), getAddress }));
  useEffect(() => player.dispose, [player]);
  return player;
}
