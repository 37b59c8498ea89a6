import { randomUUID } from "node:crypto";
import type {
  DesktopCloseRequest,
  DesktopCloseResolution,
  DesktopProtection,
} from "@rurove/desktop-contract/lifecycle";
import type { WebContents } from "electron";
import { DesktopHandlerError } from "../bridge/desktop-error";
import type { EventPublisher } from "../bridge/event-publisher";
import type { Sender, TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import type { ProtectionReports } from "../protection";
import { createUpdateShutdown, type RetiredReason, type UpdateShutdown } from "./update-shutdown";

/** How long the page may take to answer; it may have to ask its user, or to save a recording first. */
export const NATIVE_CLOSE_TIMEOUT_MS = 120_000;

export type GuardedAction = DesktopCloseRequest["action"];

/** A page with nothing to lose has answered by then, and nobody needs to see it. */
const ANSWERS_AT_ONCE_MS = 300;

/**
 * What became of a gesture:
 * - `proceed`: it takes its course
 * - `pending`: the page is being asked, and the gesture is repeated if it agrees
 * - `busy`: the page has not answered the last question yet
 * - `blocked`: there is nobody to ask
 */
export type Interception = "proceed" | "pending" | "busy" | "blocked";

export interface NativeLifecycleOptions {
  readonly contents: WebContents;
  readonly registry: TrustedWindowRegistry;
  readonly events: EventPublisher;
  readonly protection: ProtectionReports;
  /** Another value whenever somebody else may be signed in. */
  readonly ownerEpoch: () => unknown;
  /** Repeats the gesture that the page has agreed to. The events that this raises must come before it returns. */
  readonly execute: (action: GuardedAction) => void;
  /** Called with true when the page takes its time to answer, as it has to ask its user, and with false afterwards. */
  readonly asking?: (on: boolean) => void;
}

export interface NativeLifecycle {
  /** `prevent` holds the gesture back, where it would otherwise go on by itself. */
  intercept(action: GuardedAction, prevent?: () => void): Interception;
  setProtection(value: DesktopProtection, event: Sender): null;
  resolveClose(answer: DesktopCloseResolution, event: Sender): null;
  /** What leaving the page would harm; null until the document on show has said it. */
  currentProtection(): DesktopProtection | null;
  /** Runs the installation that the page has just agreed to; false when it has not. */
  runAuthorized(install: () => void, retired: (reason: RetiredReason) => void): boolean;
  readonly updateShutdown: Pick<UpdateShutdown, "retire" | "complete" | "isOwnerDestroyed">;
  /** The document on show is being replaced or has lost its process: its word counts no more. */
  forget(): void;
  /** The page is gone for good. */
  dispose(): void;
}

interface Question extends DesktopCloseRequest {
  readonly generation: number;
  /** The meeting that was being recorded when the page was asked. */
  readonly sessionId: string | null;
  readonly ownerEpoch: unknown;
  readonly timer: NodeJS.Timeout;
  readonly patience: NodeJS.Timeout;
}

/**
 * Nothing ends the page behind its back. Whoever wants to close, reload, quit or update is held back until the
 * page agrees, and its word counts only from the very document that was asked, under the same signed-in member.
 */
export const createNativeLifecycle = ({
  contents,
  registry,
  events,
  protection,
  ownerEpoch,
  execute,
  asking = () => {},
}: NativeLifecycleOptions): NativeLifecycle => {
  const updateShutdown = createUpdateShutdown(ownerEpoch);
  let question: Question | null = null;
  /** What the page has agreed to, while it is being carried out. One gesture may claim it. */
  let agreed: { readonly action: GuardedAction; readonly generation: number; claimed: boolean } | null = null;
  let disposed = false;

  const trustedGeneration = (generation?: number): number | null => {
    try {
      const self = { sender: contents, senderFrame: contents.mainFrame };
      return registry.assert(self, "resolveClose", generation).generation;
    } catch {
      return null;
    }
  };

  const currentProtection = protection.current;

  const claim = (action: GuardedAction): boolean => {
    if (agreed?.action !== action || agreed.claimed || trustedGeneration(agreed.generation) === null) {
      return false;
    }
    agreed.claimed = true;
    return true;
  };

  const settle = (): void => {
    if (!question) return;
    clearTimeout(question.timer);
    clearTimeout(question.patience);
    question = null;
    asking(false);
  };

  const ask = ({ id, action, generation }: Question): boolean =>
    events.publish(contents, "onCloseRequest", { id, action }, generation);

  const forget = (): void => {
    settle();
    agreed = null;
    protection.forget();
  };

  const intercept = (action: GuardedAction, prevent = () => {}): Interception => {
    if (updateShutdown.admits(action, currentProtection()) || claim(action)) return "proceed";
    prevent();
    if (disposed || agreed) return "blocked";
    const generation = trustedGeneration();
    if (question && (question.generation !== generation || question.ownerEpoch !== ownerEpoch())) settle();
    if (question) {
      // Whoever closes the window while it is about to reload wants it closed.
      if (question.action === "reload" && action !== "update") question = { ...question, action };
      asking(true);
      return "busy";
    }
    if (generation === null) return "blocked";
    question = {
      id: randomUUID(),
      action,
      generation,
      sessionId: currentProtection()?.sessionId ?? null,
      ownerEpoch: ownerEpoch(),
      timer: setTimeout(settle, NATIVE_CLOSE_TIMEOUT_MS),
      patience: setTimeout(asking, ANSWERS_AT_ONCE_MS, true),
    };
    if (ask(question)) return "pending";
    settle();
    return "blocked";
  };

  return {
    currentProtection,
    updateShutdown,
    intercept,

    setProtection(value, event) {
      const { generation } = registry.assert(event, "setProtection");
      if (value.reason !== null) updateShutdown.retire("owner_protected");
      // Whoever agreed to close did not know of this recording.
      if (question && value.sessionId !== null && value.sessionId !== question.sessionId) settle();
      protection.report(value, () => trustedGeneration(generation) !== null);
      // The question may have come before anybody in the page could hear it. Heard twice, it is answered once.
      if (question) ask(question);
      return null;
    },

    resolveClose({ id, decision }, event) {
      const { generation } = registry.assert(event, "resolveClose");
      if (question?.id !== id || question.generation !== generation) {
        throw new DesktopHandlerError("request_stale");
      }
      const { action, ownerEpoch: asked } = question;
      settle();
      if (asked !== ownerEpoch()) {
        // The consent has ended with the member, not the wish to go. The page hears of the one before the other.
        if (decision === "allow") setImmediate(intercept, action);
        throw new DesktopHandlerError("request_stale");
      }
      if (decision === "cancel") return null;
      agreed = { action, generation, claimed: false };
      try {
        execute(action);
      } finally {
        agreed = null;
      }
      // The page has given up guarding its work. It has to hear that it stays after all.
      if (action === "update" && !updateShutdown.isClosing()) {
        throw new DesktopHandlerError("operation_cancelled");
      }
      return null;
    },

    runAuthorized(install, retired) {
      if (!claim("update")) return false;
      if (currentProtection()?.reason === null) updateShutdown.run(install, retired);
      else install();
      return true;
    },

    forget() {
      updateShutdown.retire("protection_unreceived");
      forget();
    },

    dispose() {
      if (disposed) return;
      disposed = true;
      updateShutdown.ownerGone();
      forget();
    },
  };
};
