import { subscribeActiveRecording } from "../../lib/active-recording";
import type { AppLocale } from "../../lib/locales";
import { createStore } from "../../lib/store";

export type LeaveReason = "recording" | "unsaved" | "busy";

/** What was pressed. Another page is where most ways lead; another language keeps the page, but not what runs on it. */
export type WayOut = "page" | "close" | "reload" | "update" | "signOut" | "organization" | AppLocale;

/** Whoever has something to lose with the page, and their own way to ask about it. */
export interface Guard {
  request: (allow: () => void, onCancel?: () => void, way?: WayOut) => void;
  /** What it guards takes no harm from that. */
  survives: (way: WayOut) => boolean;
}

const GRAVITY: readonly LeaveReason[] = ["unsaved", "busy", "recording"];
const weighsMore = (one: LeaveReason, other: LeaveReason) => GRAVITY.indexOf(one) > GRAVITY.indexOf(other);

/** What is at stake on the page: one row for each guard. A dialog may have typed text over a running recording. */
const rows = createStore<{ reasons: ReadonlyMap<Guard, LeaveReason> }>({ reasons: new Map() });

/** What the member has agreed to lose. It is there until the page has gone, so nobody is told. */
const givenUp = new Set<Guard>();

/** Null takes the guard's row away. */
export function putAtStake(guard: Guard, reason: LeaveReason | null): void {
  const reasons = new Map(rows.getState().reasons);
  if ((reasons.get(guard) ?? null) === reason) return;
  if (reason) reasons.set(guard, reason);
  else {
    reasons.delete(guard);
    givenUp.delete(guard);
  }
  rows.set({ reasons });
}

/**
 * What is asked about before the page is left: some words must not stand before a recording. Nobody can leave a page for
 * another one twice: asking again would take the member back from where he is going. The end of the window is different,
 * it also ends what the page before still does.
 */
export function heaviestStake(way?: WayOut): { guard: Guard; reason: LeaveReason } | null {
  let heaviest: ReturnType<typeof heaviestStake> = null;
  for (const [guard, reason] of rows.getState().reasons) {
    if (way && guard.survives(way)) continue;
    if (givenUp.has(guard) || (heaviest && weighsMore(heaviest.reason, reason))) continue;
    heaviest = { guard, reason };
  }
  return heaviest;
}

export const reasonToStay = (way?: WayOut): LeaveReason | null => heaviestStake(way)?.reason ?? null;

/** Whoever gives up a recording gives up some words along with it, but not the other way round. */
export function giveUp(guard: Guard, asked: LeaveReason | null): void {
  for (const [other, reason] of rows.getState().reasons)
    if (other === guard || (asked && !weighsMore(reason, asked))) givenUp.add(other);
}

/** The page stays after all, with everything that is at stake on it. */
export const guardAgain = (): void => givenUp.clear();

export const hasStakes = (): boolean => rows.getState().reasons.size > 0;

export function subscribeAtStake(listener: () => void): () => void {
  const ends = [rows.subscribe(listener), subscribeActiveRecording(listener)];
  return () => {
    for (const end of ends) end();
  };
}
