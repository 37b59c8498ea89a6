import { useLayoutEffect } from "react";
import { SearchIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton, KeyboardTooltip } from "../../ui";
import type { TranscriptSearchView } from "./use-transcript-search";

interface TranscriptSearchTriggerProps {
  search: TranscriptSearchView;
  /** The bar that opens lies over the trigger, or takes its place; without it the trigger always shows. */
  bar?: "covers" | "replaces";
  className?: string;
}

export function TranscriptSearchTrigger({ search, bar, className = "" }: TranscriptSearchTriggerProps) {
  const t = useTranslations("common.transcriptSearch");
  const { open, close, triggerRef, refocusTrigger } = search;

  // Closed by keyboard, the search gives the focus back to a trigger that only now appears again.
  useLayoutEffect(() => {
    if (open || !refocusTrigger.current) return;
    refocusTrigger.current = false;
    triggerRef.current?.focus({ preventScroll: true });
  }, [open, refocusTrigger, triggerRef]);

  const hiding = open && bar ? (bar === "covers" ? "invisible" : "hidden") : "";
  return (
    <KeyboardTooltip label={open ? null : t("open")}>
      <IconButton
        ref={triggerRef}
        label={t("open")}
        title={undefined}
        aria-expanded={open}
        aria-controls={search.panelId}
        className={`max-sm:size-touch ${hiding} ${className}`}
        onClick={() => (open ? close() : search.setOpen(true))}
      >
        <SearchIcon size={18} />
      </IconButton>
    </KeyboardTooltip>
  );
}
