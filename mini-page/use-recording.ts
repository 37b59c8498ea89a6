import type { DesktopMiniBridge } from "@rurove/desktop-contract/bridge";
import {
  type DesktopMiniSnapshot,
  isOlderSnapshot,
  type MiniCommand,
} from "@rurove/desktop-contract/mini-window";
import { useEffect, useRef, useState } from "react";

/** The main window says something every second: a failure that went with the next word could not be read. */
const FAILURE_SHOWN_MS = 10_000;

export interface Recording {
  /** What the main window said last */
  snapshot: DesktopMiniSnapshot | null;
  /** The command that waits for its answer; there is only one at a time. */
  busyCommand: MiniCommand | null;
  commandFailed: boolean;
  send(command: MiniCommand): void;
}

/** The recording of the main window, as seen and worked from here. */
export function useRecording(bridge: DesktopMiniBridge | null): Recording {
  const [snapshot, setSnapshot] = useState<DesktopMiniSnapshot | null>(null);
  const [busyCommand, setBusyCommand] = useState<MiniCommand | null>(null);
  const [commandFailed, setCommandFailed] = useState(false);
  // Two presses may come before the first one is drawn.
  const isBusy = useRef(false);

  useEffect(
    () =>
      bridge?.onSnapshot((next) =>
        setSnapshot((shown) => (shown && isOlderSnapshot(next, shown) ? shown : next)),
      ),
    [bridge],
  );
  useEffect(() => {
    if (!commandFailed) return;
    const timer = setTimeout(setCommandFailed, FAILURE_SHOWN_MS, false);
    return () => clearTimeout(timer);
  }, [commandFailed]);

  const send = async (command: MiniCommand) => {
    if (!bridge || !snapshot || isBusy.current) return;
    isBusy.current = true;
    setBusyCommand(command);
    setCommandFailed(false);
    const { sessionId, generation } = snapshot;
    try {
      const { ok } = await bridge.sendCommand({ sessionId, generation, command });
      setCommandFailed(!ok);
    } catch {
      setCommandFailed(true);
    }
    isBusy.current = false;
    setBusyCommand(null);
  };
  return { snapshot, busyCommand, commandFailed, send: (command) => void send(command) };
}
