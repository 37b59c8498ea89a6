import { MicrophoneIcon } from "../../icons";
import type { Translator } from "../../messages";
import { Button } from "../../ui";

interface RecordingEndedScreenProps {
  t: Translator<"common.live">;
  /** Lines of the transcript */
  count: number;
  onReview: () => void;
}

/** For a recording that ended without a review to show in its place. */
export const RecordingEndedScreen = ({ t, count, onReview }: RecordingEndedScreenProps) => (
  <section className="flex flex-col items-center gap-1 px-6 py-16 text-center">
    <span className="mb-3 grid size-16 place-items-center rounded-full bg-ok-50 text-ok-600">
      <MicrophoneIcon size={28} />
    </span>
    <h2 className="font-semibold text-lg">{t("endedTitle")}</h2>
    <p className="num text-ink-600">{t("endedBody", { count })}</p>
    <Button type="button" variant="primary" size="lg" className="mt-5" onClick={onReview}>
      {t("endedReview")}
    </Button>
  </section>
);
