import type { Locale } from "@rurove/desktop-contract/paths";
import type { MenuItemConstructorOptions } from "electron";
import type { DesktopUpdater, UpdateStatus } from "./desktop-updater";

const UPDATE_MENU_COPY = {
  ja: {
    check: "アップデートを確認…",
    checking: "アップデートを確認しています…",
    install: "再起動してアップデート",
    installing: "アップデートを適用しています…",
    ready: (version: string) => `RUROVE ${version} の準備ができました`,
    deferred: "今は更新できません。しばらくしてからお試しください",
    latest: "最新のバージョンです",
    checkFailed: "アップデートを確認できませんでした",
    installFailed: "アップデートを完了できませんでした",
  },
  en: {
    check: "Check for Updates…",
    checking: "Checking for Updates…",
    install: "Restart to Update",
    installing: "Applying Update…",
    ready: (version: string) => `RUROVE ${version} is ready to install`,
    deferred: "Can't update right now. Try again later.",
    latest: "RUROVE is up to date",
    checkFailed: "Couldn't check for updates",
    installFailed: "Couldn't finish the update",
  },
  vi: {
    check: "Kiểm tra bản cập nhật…",
    checking: "Đang kiểm tra bản cập nhật…",
    install: "Khởi động lại để cập nhật",
    installing: "Đang áp dụng bản cập nhật…",
    ready: (version: string) => `RUROVE ${version} đã sẵn sàng để cài`,
    deferred: "Hiện chưa thể cập nhật. Vui lòng thử lại sau.",
    latest: "RUROVE đang là phiên bản mới nhất",
    checkFailed: "Không thể kiểm tra bản cập nhật",
    installFailed: "Không thể hoàn tất bản cập nhật",
  },
} satisfies Record<Locale, Record<string, string | ((version: string) => string)>>;

export interface UpdateActionsOptions {
  readonly updater: DesktopUpdater;
  readonly locale: Locale;
  /** Rebuilds the application's menu with these items. */
  readonly render: (items: readonly MenuItemConstructorOptions[]) => void;
}

/** The updater's part of the application's menu. */
export const installUpdateActions = ({ updater, locale, render }: UpdateActionsOptions) => {
  const copy = UPDATE_MENU_COPY[locale];
  /** The user waits for an answer; what the background finds out is not worth a line. */
  let asked = false;
  let upToDate = false;
  let renderIsDue = false;
  let disposed = false;

  const answerTo = ({ state, version }: UpdateStatus): string | undefined => {
    if (state === "downloaded" && version) return copy.ready(version);
    if (!asked) return undefined;
    if (state === "deferred") return copy.deferred;
    if (state === "error") return version ? copy.installFailed : copy.checkFailed;
    return state === "idle" && upToDate ? copy.latest : undefined;
  };

  const items = (): MenuItemConstructorOptions[] => {
    const status = updater.status();
    if (disposed || status.state === "unconfigured") return [];
    const can = updater.actions();
    const lines = [status.state === "installing" ? copy.installing : undefined, answerTo(status)];
    return [
      ...(status.state === "checking" ? [{ label: copy.checking, enabled: false }] : []),
      ...(can.check ? [{ label: copy.check, click: check }] : []),
      ...(can.install ? [{ label: copy.install, click: install }] : []),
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

  const begin = (byUser: boolean): void => {
    asked = byUser;
    upToDate = false;
    refresh();
  };

  const check = async (): Promise<void> => {
    begin(true);
    upToDate = (await updater.checkForUpdate()).state === "idle";
    refresh();
  };

  const install = (): void => {
    begin(true);
    updater.requestInstallUpdate();
  };

  render(items());
  return {
    install,
    refresh,
    checkQuietly(): Promise<UpdateStatus> {
      if (updater.actions().check) begin(false);
      return updater.checkForUpdate();
    },
    dispose(): void {
      disposed = true;
      render([]);
    },
  };
};
