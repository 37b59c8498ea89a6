import { type ReactNode, useId, useRef, useState } from "react";
import { ChevronDownIcon, CopyIcon, DocumentIcon, TranslateLettersIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { MenuItem, MenuPanel } from "../../ui";
import { COPY_FORMATS, type CopyFormat } from "./use-copy-minutes";
import type { MinutesOutput } from "./use-minutes-output";

const ICONS = { rich: DocumentIcon, plain: TranslateLettersIcon };
const PART =
  "inline-flex h-8 items-center gap-1.5 px-2.5 font-medium hover:bg-ink-100 aria-expanded:bg-ink-100 disabled:text-ink-400 disabled:hover:bg-transparent -outline-offset-2";

interface CopyMinutesButtonProps {
  output: MinutesOutput;
  disabledReason?: string | null;
}

/** Copies the minutes as they were copied last time; the arrow offers the other way. */
export function CopyMinutesButton({ output: { copying }, disabledReason }: CopyMinutesButtonProps) {
  const { format, copy, example } = copying;
  const t = useTranslations("common.review.copy");
  const rememberedId = useId();
  const arrow = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  const [looked, setLooked] = useState<CopyFormat>(format);
  const isLocked = Boolean(disabledReason);
  return (
    <>
      <span
        className="inline-flex overflow-hidden rounded-control border border-ink-300"
        title={disabledReason ?? undefined}
      >
        <button
          type="button"
          className={PART}
          disabled={isLocked}
          aria-describedby={rememberedId}
          onClick={() => void copy(format)}
        >
          <CopyIcon />
          <span className="max-[1100px]:sr-only">{t("copy")}</span>
        </button>
        <button
          ref={arrow}
          type="button"
          className={`${PART} border-ink-200 border-l px-1.5! text-ink-600`}
          disabled={isLocked}
          aria-label={t("choose")}
          title={t("choose")}
          aria-haspopup="menu"
          aria-expanded={isOpen}
          onClick={() => {
            setLooked(format);
            copying.showExample();
            setOpen(!isOpen);
          }}
        >
          <ChevronDownIcon size={14} />
        </button>
      </span>
      <span id={rememberedId} hidden>
        {t("remembered", { format: t(format) })}
      </span>
      {isOpen && arrow.current && (
        <MenuPanel
          anchor={arrow.current}
          label={t("menu")}
          width="max-content"
          followsButton
          onClose={() => setOpen(false)}
        >
          <div className="flex">
            <div className="w-70">
              {COPY_FORMATS.map((choice) => {
                const Icon = ICONS[choice];
                return (
                  <MenuItem
                    key={choice}
                    className="items-start *:[svg]:mt-[3px]"
                    lead={<Icon />}
                    hint={t(`${choice}Hint`)}
                    checked={choice === format}
                    onClick={() => {
                      setOpen(false);
                      void copy(choice);
                    }}
                    onFocus={() => setLooked(choice)}
                    onPointerEnter={() => setLooked(choice)}
                  >
                    {t(choice)}
                  </MenuItem>
                );
              })}
            </div>
            <Example caption={t("example")}>
              {!example && t("examplePreparing")}
              {example && looked === "plain" && <p className="whitespace-pre-wrap">{example.plain}</p>}
              {example && looked === "rich" && <RichExample html={example.rich} />}
            </Example>
          </div>
        </MenuPanel>
      )}
    </>
  );
}

const Example = ({ caption, children }: { caption: string; children: ReactNode }) => (
  <figure className="-my-1.5 -mr-1.5 ml-1.5 w-68 border-ink-200 border-l bg-ink-50 px-4 pt-3 pb-3.5 text-xs max-sm:hidden">
    <figcaption className="mb-1.5 text-ink-600">{caption}</figcaption>
    <div className="mask-b-from-80% h-52 overflow-hidden leading-relaxed">{children}</div>
  </figure>
);

/** As a document shows it */
const RichExample = ({ html }: { html: string }) => (
  <div
    className="[&_:is(h1,h2,h3)]:mt-2 [&_:is(h1,h2,h3)]:font-semibold [&_td]:pr-3 [&_th]:pr-3 [&_th]:text-left [&_ul]:list-disc [&_ul]:pl-4"
    // biome-ignore lint/security/noDangerouslySetInnerHtml: made by richCopy, which escapes every text
    dangerouslySetInnerHTML={{ __html: html }}
  />
);
