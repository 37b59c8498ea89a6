import type { UpdateReminderAction, UpdateReminderState } from "@rurove/desktop-contract/update-reminder";
import { UPDATE_REMINDER_HIDDEN } from "@rurove/desktop-contract/update-reminder";
import type { WebContents } from "electron";
import { EVENTS } from "../../wire/channels";
import { tellPage } from "../bridge/event-publisher";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import type { Protection } from "../protection";

/** A new version may wait quietly for a day before the notice comes, and again after "later". */
export const UPDATE_REMINDER_QUIET_MS = 24 * 60 * 60_000;
const BEAT_MS = 60_000;

export interface UpdateReminderOptions {
  readonly contents: WebContents;
  readonly registry: TrustedWindowRegistry;
  readonly protection: Protection;
  /** A new version waits. */
  readonly ready: () => boolean;
  readonly install: () => void;
  /** Installing means to download the version by hand. */
  readonly download: boolean;
}

/** Tells the page that a new version waits, but never while there is something to lose. */
export const createUpdateReminder = ({
  contents,
  registry,
  protection,
  ready,
  install,
  download,
}: UpdateReminderOptions) => {
  let quietUntil: number | null = null;
  let beat: NodeJS.Timeout | undefined;
  let sent: { readonly generation: number | undefined; readonly state: UpdateReminderState } | null = null;

  const due = (): UpdateReminderState => {
    if (quietUntil === null || !ready() || protection.current()?.reason !== null)
      return UPDATE_REMINDER_HIDDEN;
    return { popup: Date.now() >= quietUntil, entry: true, ...(download && { download }) };
  };

  const refresh = (): void => {
    if (ready()) quietUntil ??= Date.now() + UPDATE_REMINDER_QUIET_MS;
    if (quietUntil === null) return;
    beat ??= setInterval(refresh, BEAT_MS);

    const generation = registry.generationOf(contents.id);
    const last = sent?.generation === generation && sent ? sent.state : UPDATE_REMINDER_HIDDEN;
    const state = due();
    if (state.popup === last.popup && state.entry === last.entry) return;
    if (tellPage(registry, contents, EVENTS.updateReminder, state, generation)) sent = { generation, state };
  };

  const stayQuiet = (): void => {
    quietUntil = Date.now() + UPDATE_REMINDER_QUIET_MS;
    refresh();
  };

  const actions: Record<UpdateReminderAction, (state: UpdateReminderState) => void> = {
    later({ popup }) {
      if (popup) stayQuiet();
    },
    restart({ popup, entry }) {
      if (!popup && !entry) return;
      install();
      // Nothing here learns whether the user has installed it.
      if (download && popup) stayQuiet();
    },
  };

  return {
    /** To be called whenever a new version is there or the protection has changed. */
    refresh,
    /** What the page shows from now on. */
    read(): UpdateReminderState {
      const state = due();
      sent = { generation: registry.generationOf(contents.id), state };
      return state;
    },
    act: (action: UpdateReminderAction): void => actions[action](due()),
    dispose: () => clearInterval(beat),
  };
};
