import { clsx } from "clsx";
import { MoreIcon, WarningIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import type { LifecycleState } from "../../recording-engine/live-recording";
import { StateMark } from "../../recording-parts/controls/recording-transport";
import { EditableTitle, IconButton, RecordingTime } from "../../ui";
import type { LivePage } from "../live-page";
import { shownLifecycle } from "../recorder/live-state";

interface PhoneLiveHeaderProps {
  page: LivePage;
  isMenuOpen: boolean;
  onMenu: () => void;
}

/** Whether it records and for how long, before everything else. */
export function PhoneLiveHeader({ page, isMenuOpen, onMenu }: PhoneLiveHeaderProps) {
  const { recorder, languages, meeting, edits } = page;
  const { t } = languages;
  const isIncomplete = useSelected(recorder.state, (state) => state.isIncomplete);
  return (
    <>
      <StatePill recorder={recorder} languages={languages} />
      {isIncomplete && (
        <IconButton
          label={t("lifecycle.incomplete")}
          aria-haspopup="dialog"
          onClick={onMenu}
          className="size-touch text-warn-700"
        >
          <WarningIcon />
        </IconButton>
      )}
      {/* Whatever the title gives way to, its pencil stays. */}
      <div className="min-w-0 flex-1 [&_button]:-ml-2 [&_h1]:flex-1 [&_h1]:text-sm">
        <EditableTitle compact title={meeting.title} label={t("titleEdit")} onSave={edits.rename} />
      </div>
      <IconButton
        label={t("phone.menu")}
        aria-haspopup="dialog"
        aria-expanded={isMenuOpen}
        onClick={onMenu}
        className="size-touch"
      >
        <MoreIcon size={20} />
      </IconButton>
    </>
  );
}

const TONES: Partial<Record<LifecycleState, string>> = {
  recording: "bg-danger-50 text-danger-600",
  paused: "bg-warn-50 text-warn-700",
  interrupted: "bg-danger-50 text-danger-600",
};

function StatePill({ recorder, languages }: Pick<LivePage, "recorder" | "languages">) {
  const lifecycle = useSelected(recorder.state, shownLifecycle);
  const seconds = useSelected(recorder.state, ({ elapsedMs }) => Math.floor(elapsedMs / 1000));
  return (
    <span
      data-live-transport={lifecycle}
      className={clsx(
        "inline-flex h-8 flex-none items-center gap-1.5 whitespace-nowrap rounded-full px-3 font-semibold text-xs",
        TONES[lifecycle] ?? "bg-ink-100 text-ink-700",
      )}
    >
      <StateMark state={lifecycle} size={14} seconds={seconds} />
      <RecordingTime ms={seconds * 1000} className="font-medium text-ink-900" />
      {languages.t(`lifecycle.state.${lifecycle}`)}
    </span>
  );
}
