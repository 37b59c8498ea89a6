import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import { clsx } from "clsx";
import { type ReactNode, useId, useState } from "react";
import { ChevronDownIcon } from "../../icons";
import { unlessSelecting } from "../../lib/unless-selecting";
import { useTranslations } from "../../messages";
import { Badge, Checkbox, IconButton } from "../../ui";
import { SpokenHints } from "../controls/spoken-hints";

interface PickableItemRowProps {
  item: ExternalActionItem;
  isPicked: boolean;
  /** Says what picking does, for whoever doesn't see the dialog's title */
  pickLabel: string;
  /** It is where it would go already. */
  saved: boolean;
  disabled: boolean;
  /** What else is to be known before it is picked */
  tags: ReactNode;
  onPick: (isPicked: boolean) => void;
}

/** An item of the minutes to choose. A press anywhere on the row counts. */
export function PickableItemRow({
  item: { id, title, detail, ...spoken },
  isPicked,
  pickLabel,
  saved,
  disabled,
  tags,
  onPick,
}: PickableItemRowProps) {
  const t = useTranslations("connectors.sendTo.myListModal");
  const detailId = useId();
  const [isOpen, setOpen] = useState(false);
  const canPick = !saved && !disabled;
  const toggle = unlessSelecting(() => onPick(!isPicked));
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the box inside does the same by keyboard
    // biome-ignore lint/a11y/useKeyWithClickEvents: the same
    <div
      data-pick={id}
      className={clsx(
        "grid min-h-13 grid-cols-[16px_minmax(0,1fr)_auto] items-center gap-x-3 py-2 pr-3 pl-4",
        canPick && "cursor-pointer hover:bg-ink-50",
      )}
      onClick={({ target }) => {
        if (canPick && !(target as Element).closest("input, button, a")) toggle();
      }}
    >
      <Checkbox
        aria-label={saved ? t("savedRow", { title }) : pickLabel}
        checked={saved || isPicked}
        disabled={!canPick}
        onChange={(event) => onPick(event.target.checked)}
      />
      <div className="min-w-0">
        <div className="flex flex-wrap items-center gap-x-1.5 gap-y-1">
          <p
            title={title}
            className={clsx(
              "wrap-anywhere phrase",
              saved ? "text-ink-600" : "font-medium",
              detail && !isOpen && "line-clamp-2",
            )}
          >
            {title}
          </p>
          {saved && <Badge tone="approved">{t("savedBadge")}</Badge>}
          {tags}
        </div>
        <SpokenHints item={spoken} />
      </div>
      {detail && (
        <IconButton
          label={t(isOpen ? "hideContent" : "showContent", { title })}
          size="sm"
          className="max-sm:min-h-touch max-sm:min-w-touch"
          aria-expanded={isOpen}
          aria-controls={isOpen ? detailId : undefined}
          onClick={() => setOpen(!isOpen)}
        >
          <ChevronDownIcon className={clsx("transition-[rotate]", isOpen && "rotate-180")} />
        </IconButton>
      )}
      {isOpen && (
        <p
          id={detailId}
          className="wrap-anywhere col-span-2 col-start-2 mt-0.5 mb-1 whitespace-pre-line text-ink-700"
        >
          {detail}
        </p>
      )}
    </div>
  );
}
