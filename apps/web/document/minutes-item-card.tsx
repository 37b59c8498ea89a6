import { clsx } from "clsx";
import type { ReactNode } from "react";
import { useLocale } from "use-intl";
import { CommentIcon } from "../icons";
import { unlessSelecting } from "../lib/unless-selecting";
import { Pressable } from "./pressable";

interface MinutesItemCardProps {
  itemKey: string;
  title: string;
  detail: string;
  fields: readonly { label: string; value: string }[];
  selected?: boolean;
  /** Without it the card is read only. */
  onSelect?: () => void;
  fontSize?: number;
  /** Stands in for a title that is missing. */
  fallbackTitle: string;
  /** Leads to what was said; null without a chip */
  evidence?: { label: string; onOpen: () => void } | null;
  /** In place of the chip */
  note?: ReactNode;
  /** Only its title shows. */
  folded?: boolean;
  /** At the right edge */
  action?: ReactNode;
}

/** An item of some minutes. It is pressed as a whole. */
export function MinutesItemCard({
  itemKey,
  title,
  detail,
  fields,
  selected = false,
  onSelect,
  fontSize,
  fallbackTitle,
  evidence,
  note,
  folded = false,
  action,
}: MinutesItemCardProps) {
  const locale = useLocale();
  const words = title.trim() || fallbackTitle;
  const hasDetail = !folded && detail.trim() !== "";
  const hasFields = !folded && fields.length > 0;
  const chip = evidence ? (
    <button
      type="button"
      aria-description={words}
      className="num -mr-1.5 inline-flex items-center gap-1 rounded-tag px-1.5 text-brand-700 hover:bg-brand-soft max-sm:-my-3 max-sm:-mr-3 max-sm:min-h-touch max-sm:px-3"
      onClick={(event) => {
        event.stopPropagation();
        evidence.onOpen();
      }}
    >
      <CommentIcon size={14} />
      {evidence.label}
    </button>
  ) : (
    note && <span className="text-ink-500">{note}</span>
  );
  const end = chip && (
    <div lang={locale} className="ml-auto flex-none text-[0.857em] leading-5">
      {chip}
    </div>
  );
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: its title is pressed by keyboard
    <article
      data-item={itemKey}
      onClick={onSelect && unlessSelecting(onSelect)}
      style={{ fontSize }}
      className={clsx(
        "relative px-4 pt-[11px] pb-2.5 has-[>h4>:focus-visible]:outline-2 has-[>h4>:focus-visible]:-outline-offset-2 has-[>h4>:focus-visible]:outline-brand-600",
        onSelect && "cursor-pointer",
        selected
          ? "bg-brand-soft shadow-[inset_3px_0_var(--color-brand-600)]"
          : onSelect && "hover:bg-ink-50",
        !hasDetail && !hasFields && "flex flex-wrap items-baseline gap-x-4",
        action && "pr-[52px]",
      )}
    >
      {/* Beside a long note too little would be left of it: the note then goes below. */}
      <h4 className="min-w-0 grow basis-24 font-semibold [word-break:auto-phrase]">
        {onSelect ? (
          <Pressable pressed={selected} onPress={onSelect} className="outline-none">
            {words}
          </Pressable>
        ) : (
          words
        )}
      </h4>
      {hasDetail && (
        <div className="mt-0.5 flex items-end gap-4">
          <p className="min-w-0 flex-1 whitespace-pre-line text-pretty text-ink-700 [word-break:auto-phrase]">
            {detail}
          </p>
          {!hasFields && end}
        </div>
      )}
      {hasFields && (
        <footer className="mt-[5px] flex flex-wrap items-center gap-x-4 gap-y-0.5">
          {fields.map(({ label, value }) => (
            <span key={label} className="text-[0.857em] leading-5">
              <span className="mr-1.5 text-ink-600">{label}</span>
              {value}
            </span>
          ))}
          {end}
        </footer>
      )}
      {!hasDetail && !hasFields && end}
      {action && (
        // biome-ignore lint/a11y/useKeyWithClickEvents lint/a11y/noStaticElementInteractions: the controls in it are pressed, not the card
        <div
          lang={locale}
          className="absolute top-1.5 right-2.5"
          onClick={(event) => event.stopPropagation()}
        >
          {action}
        </div>
      )}
    </article>
  );
}
