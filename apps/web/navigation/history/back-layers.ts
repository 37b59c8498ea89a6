import { appHistory, appLocation } from "../app-location";
import { onPopState } from "./pop-state-stages";

/** A full-screen layer that Back closes instead of leaving the page. It owns one entry of the history. */
interface BackLayer {
  /** Where the application was when the layer opened */
  url: string;
  /** False once Back has used up the entry */
  armed: boolean;
  pop: () => void;
}

/** How long an own step back may take to be reported */
const ECHO_MS = 2000;

const layers: BackLayer[] = [];
/** Until when the report of each own step back is expected */
let echoes: number[] = [];
let keepHistory = false;
/** Entries of closed layers, still to be stepped back over */
let leftover: { url: string; steps: number; timer: ReturnType<typeof setTimeout> } | null = null;

/** For a layer that closes because the application goes to another page: the history stays as it is. */
export function keepHistoryOnLayerClose(): void {
  keepHistory = true;
}

/** Opens a layer on the current page; `pop` runs when Back has used up its entry. Returns how to close it. */
export function openBackLayer(pop: () => void): () => void {
  const layer: BackLayer = { url: appLocation.href, armed: true, pop };
  keepHistory = false;
  if (!takeLeftoverEntry(layer.url)) {
    try {
      appHistory.pushState(appHistory.state, "");
    } catch {
      // Without an entry of its own the layer closes by its other ways only.
      layer.armed = false;
    }
  }
  layers.push(layer);
  return () => {
    layers.splice(layers.indexOf(layer), 1);
    if (!layer.armed) return;
    if (keepHistory) keepHistory = false;
    else leaveEntry(layer.url);
  };
}

/** Entries are left in the next task: a layer that opens at once takes one over, and several go in one step. */
function leaveEntry(url: string): void {
  if (leftover?.url === url) {
    leftover.steps += 1;
    return;
  }
  leftover = { url, steps: 1, timer: setTimeout(stepBack) };
}

function takeLeftoverEntry(url: string): boolean {
  if (leftover?.url !== url) return false;
  leftover.steps -= 1;
  if (leftover.steps === 0) {
    clearTimeout(leftover.timer);
    leftover = null;
  }
  return true;
}

function stepBack(): void {
  const left = leftover;
  leftover = null;
  if (!left || appLocation.href !== left.url) return;
  echoes.push(performance.now() + ECHO_MS);
  appHistory.go(-left.steps);
}

onPopState("layers", () => {
  const now = performance.now();
  echoes = echoes.filter((until) => until > now);
  if (echoes.shift() !== undefined) return true;
  const layer = layers.findLast((candidate) => candidate.armed);
  if (!layer) return false;
  layer.armed = false;
  // The router follows the step only afterwards, so the same address means that nobody has navigated since.
  const isOwnEntry = appLocation.href === layer.url;
  layer.pop();
  return isOwnEntry;
});
