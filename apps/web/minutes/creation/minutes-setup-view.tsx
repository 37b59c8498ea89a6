import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { SPEAKER_UNKNOWN } from "@rurove/api-client/resources/transcript";
import type { ReactNode } from "react";
import { CheckIcon, SpinnerIcon } from "../../icons";
import { UnreadWords } from "../../kept-here/unread-words";
import { useIsPhone } from "../../lib/viewport";
import { formatDurationLabel } from "../../meeting-actions/facts/meeting-dates";
import { useTranslations } from "../../messages";
import { Notice, Panel, PhoneActionBar, useLostFocus } from "../../ui";
import { MinutesQuotaNotices } from "../quota/quota-notices";
import { MinutesFields } from "./minutes-fields";
import { PhoneFields } from "./phone-fields";
import type { MinutesSetup } from "./use-minutes-setup";

interface MinutesSetupViewProps {
  setup: MinutesSetup;
  review: MinutesReview | null;
  regenerating: boolean;
  /** Its words or its sound are still on the way */
  isSaving: boolean;
  /** Why the last try came to nothing */
  problem: string | null;
  locked: boolean;
  /** What the button will do, or why it can't */
  lines: readonly string[];
  cost: string | null;
  buttons: ReactNode;
}

/** The choices scroll; what they lead to stays in sight. */
export function MinutesSetupView(props: MinutesSetupViewProps) {
  const { setup, review, regenerating, isSaving, problem, locked, lines, cost, buttons } = props;
  const t = useTranslations("common.review");
  const isPhone = useIsPhone();
  const heading = useLostFocus();
  const inherited = review?.session.inherited_title;
  const remaining = review?.generation.remaining ?? 0;

  const head = (
    <>
      <header>
        <h2 ref={heading} tabIndex={-1} className="font-semibold text-md outline-none">
          {t(regenerating ? "regenerate.title" : "postStop.title")}
        </h2>
        <p className="phrase text-ink-600">
          {regenerating
            ? t(isPhone && review?.transcript_edit.enabled ? "regenerate.helpPhone" : "regenerate.help", {
                remaining,
              })
            : t(isPhone ? "postStop.phone.help" : "postStop.help")}
        </p>
        {inherited && <p className="mt-1 text-ink-600 text-xs">{t("inheritedFrom", { title: inherited })}</p>}
      </header>
      {problem && (
        <Notice tone="danger" announce="alert">
          {problem}
        </Notice>
      )}
      <MinutesQuotaNotices stacked={isPhone} />
    </>
  );
  // Below the background, which is the last field of both layouts.
  const unread = <UnreadWords place={setup.contextPlace} />;
  const notes = lines.map((line) => <p key={line}>{line}</p>);

  if (isPhone) {
    return (
      <div className="flex min-h-0 flex-1 flex-col overflow-auto">
        <div className="flex flex-1 flex-col gap-3 p-4 pb-6">
          {head}
          {review && !regenerating && <SavedFacts review={review} isSaving={isSaving} />}
          <PhoneFields setup={setup} locked={locked} />
          {unread}
        </div>
        <PhoneActionBar
          label={t("postStop.phone.actions")}
          className="phrase flex-col items-stretch! pt-3! pb-4! text-ink-700 text-xs"
        >
          <div aria-live="polite" className="empty:hidden">
            {notes}
          </div>
          <div className="flex gap-2 *:min-h-12 *:flex-1">{buttons}</div>
          {cost && <p>{cost}</p>}
        </PhoneActionBar>
      </div>
    );
  }
  return (
    <section
      aria-label={t(regenerating ? "regenerate.title" : "postStop.title")}
      className="flex min-h-0 flex-1 flex-col"
    >
      <div className="scroller-6 min-h-0 flex-1">
        <div className="@container flex flex-col gap-5 pt-3 pb-7">
          {head}
          <MinutesFields setup={setup} locked={locked} />
          {unread}
        </div>
      </div>
      <footer className="flex min-h-19 flex-none flex-wrap items-center gap-x-6 gap-y-2.5 border-ink-200 border-t px-6 py-3">
        <div aria-live="polite" className="phrase min-w-0 flex-[1_1_14rem] text-ink-700 text-xs leading-5">
          {notes}
          {cost && <p>{cost}</p>}
        </div>
        <div className="ml-auto flex flex-none gap-2 *:min-h-touch">{buttons}</div>
      </footer>
    </section>
  );
}

/** What the meeting came to */
function SavedFacts({
  review: { session, transcript },
  isSaving,
}: {
  review: MinutesReview;
  isSaving: boolean;
}) {
  const t = useTranslations("common.review.postStop.phone");
  const sessions = useTranslations("common.sessions");
  // Pauses and interruptions don't count, as in the list of meetings.
  const recordedMs = Math.max(0, ...transcript.map(({ t_end_ms }) => t_end_ms ?? 0));
  const speakers = new Set(transcript.map(({ speaker_key }) => speaker_key));
  speakers.delete(SPEAKER_UNKNOWN);
  const facts = [
    recordedMs > 0 && formatDurationLabel(recordedMs / 1000, sessions),
    speakers.size > 0 && t("savedSpeakers", { n: speakers.size }),
    t("savedSentences", { n: transcript.length }),
  ];
  const saved = session.source === "live" ? "saved" : "transcriptSaved";
  return (
    <Panel className="flex gap-2.5 px-4 py-3">
      {isSaving ? (
        <SpinnerIcon size={18} className="mt-0.5 flex-none animate-spin" />
      ) : (
        <CheckIcon size={18} strokeWidth={2.2} className="mt-0.5 flex-none text-ok-600" />
      )}
      <div>
        <b className="font-medium">{t(isSaving ? "saving" : saved)}</b>
        <p className="num text-ink-600 text-xs">{facts.filter(Boolean).join(" · ")}</p>
      </div>
    </Panel>
  );
}
