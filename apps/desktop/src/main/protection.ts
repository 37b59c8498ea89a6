import type { DesktopProtection } from "@rurove/desktop-contract/lifecycle";

/** What leaving the page would harm, as the page itself has said it. */
export interface Protection {
  /** Null until the document on show has said anything. */
  current(): DesktopProtection | null;
  isRecording(): boolean;
  /** Calls when `current` may answer otherwise. */
  onChange(listener: () => void): void;
}

/** The keeper's side: the lifecycle knows whose word counts. */
export interface ProtectionReports extends Protection {
  /** `counts` tells at any later moment whether it is still the word of the page on show. */
  report(value: DesktopProtection, counts: () => boolean): void;
  forget(): void;
  /** To be called when whoever reported has been dealt with. */
  changed(): void;
}

export const createProtection = (): ProtectionReports => {
  const listeners: (() => void)[] = [];
  let report: { readonly value: DesktopProtection; readonly counts: () => boolean } | null = null;
  const current = () => (report?.counts() ? report.value : null);

  return {
    current,
    isRecording: () => current()?.reason === "recording",
    onChange: (listener) => void listeners.push(listener),
    report(value, counts) {
      report = { value, counts };
    },
    forget() {
      report = null;
    },
    changed() {
      for (const listener of listeners) listener();
    },
  };
};
