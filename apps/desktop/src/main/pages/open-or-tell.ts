import type { Locale } from "@rurove/desktop-contract/paths";
import { SHELL_TEXTS } from "@rurove/web/messages/shell-texts.ts";
import type { MessageBoxOptions } from "electron";

export interface OpenOrTellOptions {
  readonly open: (address: string) => Promise<unknown>;
  readonly locale: () => Locale;
  readonly show: (box: MessageBoxOptions) => Promise<unknown>;
}

/** Opens an address in the system's browser. Where none comes, the user reads the address and can open it elsewhere. */
export const createOpenOrTell =
  ({ open, locale, show }: OpenOrTellOptions) =>
  async (address: string): Promise<void> => {
    try {
      await open(address);
    } catch (error) {
      const { about, link } = SHELL_TEXTS[locale()];
      const buttons = [about.ok];
      show({ type: "warning", message: link.failed, detail: `${link.advice}\n${address}`, buttons }).catch(
        () => {},
      );
      throw error;
    }
  };
