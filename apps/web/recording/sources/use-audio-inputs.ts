import { useEffect, useState } from "react";

type AudioInput = Pick<MediaDeviceInfo, "deviceId" | "label">;

/** Other names for one that is in the list by itself */
const ALIASES = ["", "default", "communications"];

/** The microphones that are there; looked for again when `occasion` changes. None where they can't be listed. */
export function useAudioInputs(occasion?: unknown): readonly AudioInput[] {
  const [inputs, setInputs] = useState<readonly AudioInput[]>([]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    let isOver = false;
    const list = async () => {
      const devices = (await navigator.mediaDevices?.enumerateDevices()) ?? [];
      if (!isOver)
        setInputs(
          devices.filter(({ kind, deviceId }) => kind === "audioinput" && !ALIASES.includes(deviceId)),
        );
    };
    list().catch(() => {});
    return () => {
      isOver = true;
    };
  }, [occasion]);
  return inputs;
}
