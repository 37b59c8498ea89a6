import type { AppLocale } from "../lib/locales";
import { useTranslations } from "../messages";
import { NotHereYetDialog } from "../ui/display/not-here-yet";

interface Props {
  locale: AppLocale;
  open: boolean;
  onClose: () => void;
  returnFocus: HTMLElement | null;
  /** Lets the search come back, as it was, when the member returns from something it found. */
  back: { pathname: string; blocked: boolean; reopen: () => void };
}

export function SearchDialogHost({ open, onClose, returnFocus }: Props) {
  const t = useTranslations("settings.search");
  return open ? <NotHereYetDialog title={t("title")} onClose={onClose} returnFocus={returnFocus} /> : null;
}
