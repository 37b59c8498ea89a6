import { ChevronDownIcon, ChevronUpIcon } from "../../../icons";
import { useIsPhone } from "../../../lib/viewport";
import { useTranslations } from "../../../messages";
import { Button } from "../../../ui";
import type { SpeakerLabel } from "../../speakers/resolve-speaker-labels";
import type { Naming } from "./create-naming";
import { QuoteHighlightedText } from "./quote-highlighted-text";
import type { WalkPosition } from "./walk-position";

interface SpeakerReviewBarProps {
  position: WalkPosition;
  /** Of the paragraphs that are gone through */
  speaker: SpeakerLabel | null;
  naming: Naming;
}

/** Leads through the paragraphs that were given to a speaker. */
export function SpeakerReviewBar({ position, speaker, naming }: SpeakerReviewBarProps) {
  const t = useTranslations("common.transcriptEdit.speakers");
  const isPhone = useIsPhone();
  const { cards, shown, previous, next } = position;
  const name = speaker?.name ? t("quoted", { name: speaker.name }) : t("number", { n: speaker?.number ?? 0 });
  return (
    <section
      aria-label={t("notice.review")}
      className="flex flex-none flex-wrap items-center gap-x-6 gap-y-1.5 border-ink-200 border-t px-6 py-3 max-sm:px-4"
    >
      <div className="min-w-0 flex-1 max-sm:basis-full">
        {cards.length === 0 ? (
          <p>{t("review.none")}</p>
        ) : (
          <>
            <div className="flex flex-wrap items-center gap-2">
              <p aria-live="polite" className="num mr-2 whitespace-pre-wrap font-semibold">
                {t("review.position", { speaker: name, n: shown, total: cards.length })}
              </p>
              <Button
                type="button"
                size="lg"
                data-focus="walk-previous"
                disabled={previous < 0}
                onClick={() => naming.goTo(previous, ["walk-previous", "walk-end"])}
              >
                <ChevronUpIcon />
                {t("review.previous")}
              </Button>
              <Button
                type="button"
                size="lg"
                data-focus="walk-next"
                disabled={next >= cards.length}
                onClick={() => naming.goTo(next, ["walk-next", "walk-end"])}
              >
                <ChevronDownIcon />
                {t("review.next")}
              </Button>
            </div>
            <p className="mt-1.5 text-pretty text-ink-600 text-xs">
              <QuoteHighlightedText text={t(isPhone ? "phone.reviewHint" : "review.hint")} />
            </p>
          </>
        )}
      </div>
      <Button
        type="button"
        variant="primary"
        size="lg"
        data-focus="walk-end"
        className="max-sm:w-full"
        onClick={naming.endWalk}
      >
        {t("review.end")}
      </Button>
    </section>
  );
}
