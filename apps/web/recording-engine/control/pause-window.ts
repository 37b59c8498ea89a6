import type { LiveConnection } from "../connection/live-connection";
import type { Engine } from "../session/engine";
import { finishConnection } from "./finish-connection";

const PAUSE_WINDOW_MS = 300_000;
const KEEP_ALIVE_MS = 10_000;

/** A short pause costs no new connection: the old one is kept for some minutes. */
export interface PauseWindow {
  connection: LiveConnection;
  keepAlive: ReturnType<typeof setInterval>;
  expiry: ReturnType<typeof setTimeout>;
}

export function openPauseWindow(engine: Engine, connection: LiveConnection): void {
  engine.pauseWindow = {
    connection,
    keepAlive: setInterval(() => connection.client.keepAlive(), KEEP_ALIVE_MS),
    expiry: setTimeout(() => void closePauseWindow(engine), PAUSE_WINDOW_MS),
  };
  engine.handlers.onPauseWindow?.(Date.now() + PAUSE_WINDOW_MS);
}

/** Leaves the connection to whoever ends the window. Answers whether there was one. */
export function endPauseWindow(engine: Engine): boolean {
  if (!engine.pauseWindow) return false;
  clearInterval(engine.pauseWindow.keepAlive);
  clearTimeout(engine.pauseWindow.expiry);
  engine.pauseWindow = null;
  engine.handlers.onPauseWindow?.(null);
  return true;
}

export async function closePauseWindow(engine: Engine): Promise<void> {
  if (endPauseWindow(engine)) await finishConnection(engine);
}
