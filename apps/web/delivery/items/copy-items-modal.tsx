import type { ExternalActionsView } from "@rurove/api-client/resources/external-actions";
import { useState } from "react";
import { formatItemsText } from "../../document/text/format-items-text";
import { CopyIcon } from "../../icons";
import { storedTicks } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import { useTranslations } from "../../messages";
import { Button, Checkbox, EmptyState, InfoTip, Notice, TextArea } from "../../ui";
import { Outcome } from "../controls/outcome";
import { PreviewSection } from "../controls/preview-section";
import type { SendModalProps } from "../send-modal-props";
import { groupByType } from "./group-by-type";
import { ItemsDialog } from "./items-dialog";
import { PickItems } from "./pick-items";
import { usePicks } from "./use-picks";

export const copiedParts = storedTicks("dk.sendTo.copyParts", { detail: false, fields: false });

interface CopyItemsModalProps extends SendModalProps {
  actions: ExternalActionsView;
  initialItemIds: readonly string[];
}

/** Turns items into text for a mail or a chat. */
export function CopyItemsModal({ actions, initialItemIds, ...dialog }: CopyItemsModalProps) {
  const { items } = actions;
  const t = useTranslations("connectors.sendTo.copyModal");
  const execution = useTranslations("connectors.execution");
  const [parts, setParts] = useStoredState(copiedParts);
  const [outcome, setOutcome] = useState<"copied" | "byHand" | null>(null);
  const [isPreview, setPreview] = useState(false);
  // What is to be copied by hand stays, and follows the choice.
  const forgetCopied = () => setOutcome((now) => (now === "copied" ? null : now));
  const picks = usePicks(items, () => true, { initial: initialItemIds, onPick: forgetCopied });
  const count = picks.picked.length;
  const text = formatItemsText(actions, picks.picked, parts);
  const example = picks.picked[0] ?? groupByType(items)[0]?.items[0];

  const copy = async () => {
    try {
      await navigator.clipboard.writeText(text);
      setOutcome("copied");
    } catch {
      setOutcome("byHand");
    }
  };
  const partBox = (part: keyof typeof parts, label: string) => (
    <Checkbox
      label={label}
      checked={parts[part]}
      onChange={({ target }) => {
        setParts({ ...parts, [part]: target.checked });
        forgetCopied();
      }}
    />
  );

  return (
    <ItemsDialog
      title={t("title")}
      {...dialog}
      hasItems={items.length > 0}
      outlook={count > 0 ? t("willCopy", { count }) : t("nothingPicked")}
      outcome={outcome === "copied" && <Outcome tone="done">{t("done", { count })}</Outcome>}
      preview={{ texts: "copyModal", isShown: isPreview, canShow: count > 0, onShow: setPreview }}
      action={
        <Button
          type="button"
          variant="primary"
          size="lg"
          data-help-anchor="copy/items:2"
          disabled={count === 0}
          onClick={() => void copy()}
        >
          {t("copy", { count })}
        </Button>
      }
    >
      <p className="phrase text-ink-600">{t("help")}</p>
      {!example ? (
        <EmptyState icon={<CopyIcon size={24} />} line={execution("noApprovedItems")} />
      ) : (
        <>
          {/* biome-ignore lint/a11y/useSemanticElements: a fieldset has a look of its own */}
          <div
            role="group"
            aria-label={t("parts")}
            data-help-anchor="copy/items:1"
            className="mt-3 flex min-h-11 flex-wrap items-center gap-x-4 rounded-control border border-ink-200 py-1 pr-2 pl-4"
          >
            <span>
              {t("partTitle")}
              <span className="sr-only">{t("partTitleAlways")}</span>
            </span>
            <span aria-hidden="true" className="text-ink-500">
              ＋
            </span>
            {partBox("detail", t("partDetail"))}
            {partBox("fields", t("partFields"))}
            <InfoTip label={t("example")} align="end" className="ml-auto">
              <p className="text-ink-600 text-xs">{t(count > 0 ? "example" : "exampleFirst")}</p>
              <ItemsText
                text={formatItemsText(actions, [example], parts)}
                language={actions.minutes_language}
              />
            </InfoTip>
          </div>
          {isPreview ? (
            <PreviewSection title={t("previewTitle", { count })}>
              <div className="mt-2 rounded-card border border-ink-200 p-4">
                <ItemsText text={text} language={actions.minutes_language} />
              </div>
            </PreviewSection>
          ) : (
            <PickItems texts="copyModal" items={items} picks={picks} beginsAt={initialItemIds[0]} />
          )}
          {outcome === "byHand" && count > 0 && (
            <div className="mt-4 flex flex-col gap-2">
              <Notice tone="warn" announce="alert">
                {t("byHand")}
              </Notice>
              <TextArea
                ref={focusAndShow}
                readOnly
                rows={8}
                aria-label={t("byHandLabel")}
                value={text}
                onFocus={(event) => event.target.select()}
              />
            </div>
          )}
        </>
      )}
    </ItemsDialog>
  );
}

const focusAndShow = (area: HTMLTextAreaElement | null) => area?.focus();

const ItemsText = ({ text, language }: { text: string; language: string }) => (
  <p lang={language} className="wrap-anywhere num whitespace-pre-wrap">
    {text}
  </p>
);
