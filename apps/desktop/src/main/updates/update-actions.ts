import type { Locale } from "@rurove/desktop-contract/paths";
import { SHELL_TEXTS } from "@rurove/web/messages/shell-texts.ts";
import type { MenuItemConstructorOptions } from "electron";
import type { DesktopUpdater, UpdateStatus } from "./desktop-updater";

export interface UpdateActionsOptions {
  readonly updater: DesktopUpdater;
  /** The one on show now */
  readonly locale: () => Locale;
  /** Rebuilds the application's menu with these items. */
  readonly render: (items: readonly MenuItemConstructorOptions[]) => void;
  /** Needs no window: installing begins when it is closed. */
  readonly tell: (text: string) => void;
}

/** The updater's part of the application's menu. */
export const installUpdateActions = ({ updater, locale, render, tell }: UpdateActionsOptions) => {
  /** The user waits for an answer; what the background finds out is not worth a line. */
  let asked: "check" | "install" | null = null;
  let upToDate = false;
  let renderIsDue = false;
  let disposed = false;

  const answerTo = ({ state, version }: UpdateStatus): string | undefined => {
    const texts = SHELL_TEXTS[locale()].update;
    if (state === "downloaded" && version) return texts.ready.replace("{version}", version);
    if (!asked) return undefined;
    if (state === "deferred") return texts.deferred;
    if (state === "error") return version ? texts.installFailed : texts.checkFailed;
    return state === "idle" && upToDate ? texts.latest : undefined;
  };

  const items = (): MenuItemConstructorOptions[] => {
    const status = updater.status();
    if (disposed || status.state === "unconfigured") return [];
    const can = updater.actions();
    const texts = SHELL_TEXTS[locale()].update;
    const lines = [status.state === "installing" ? texts.installing : undefined, answerTo(status)];
    return [
      ...(status.state === "checking" ? [{ label: texts.checking, enabled: false }] : []),
      ...(can.check ? [{ label: texts.check, click: check }] : []),
      ...(can.install ? [{ label: texts.install, click: install }] : []),
      ...lines.flatMap((label) => (label ? [{ label, enabled: false }] : [])),
    ];
  };

  /** However much changes at once, the menu is built once. */
  const refresh = (): void => {
    if (renderIsDue || disposed) return;
    renderIsDue = true;
    queueMicrotask(() => {
      renderIsDue = false;
      if (!disposed) render(items());
    });
  };

  /** Whoever has sent for the new version looks at no menu. */
  const tellFailure = (): void => {
    const status = updater.status();
    if (asked !== "install" || (status.state !== "error" && status.state !== "deferred")) return;
    const answer = answerTo(status);
    asked = "check";
    if (answer) tell(answer);
  };

  const begin = (wish: typeof asked): void => {
    asked = wish;
    upToDate = false;
    refresh();
  };

  const check = async (): Promise<void> => {
    begin("check");
    upToDate = (await updater.checkForUpdate()).state === "idle";
    refresh();
  };

  const install = (): void => {
    begin("install");
    updater.requestInstallUpdate();
  };

  render(items());
  return {
    install,
    /** To be called whenever the updater or the language has changed. */
    refresh(): void {
      tellFailure();
      refresh();
    },
    checkQuietly(): Promise<UpdateStatus> {
      if (updater.actions().check) begin(null);
      return updater.checkForUpdate();
    },
    dispose(): void {
      disposed = true;
      render([]);
    },
  };
};
