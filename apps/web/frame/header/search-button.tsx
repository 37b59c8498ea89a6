import type { Ref } from "react";
import { SearchIcon } from "../../icons";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { IconButton, Kbd } from "../../ui";

interface Props {
  ref: Ref<HTMLButtonElement>;
  onOpen: () => void;
}

const APPLE_DEVICE = /mac|iphone|ipad/i;
const SHORTCUT = APPLE_DEVICE.test(navigator.platform || navigator.userAgent) ? "⌘K" : "Ctrl K";

export function SearchButton({ ref, onOpen }: Props) {
  const t = useTranslations("settings.search");
  if (useIsPhone()) {
    return (
      <IconButton ref={ref} label={t("title")} size="lg" onClick={onOpen}>
        <SearchIcon size={22} />
      </IconButton>
    );
  }
  return (
    <button
      ref={ref}
      type="button"
      aria-label={t("placeholder")}
      className="ml-6 flex h-control-sm w-88 min-w-0 items-center gap-2 rounded-control border border-ink-200 bg-surface pr-2 pl-[11px] text-ink-500 hover:border-ink-300"
      onClick={onOpen}
    >
      <SearchIcon />
      <span className="truncate">{t("placeholder")}</span>
      <span className="ml-auto max-[1024px]:hidden">
        <Kbd>{SHORTCUT}</Kbd>
      </span>
    </button>
  );
}
