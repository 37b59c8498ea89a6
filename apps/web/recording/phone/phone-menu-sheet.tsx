import type { ReactNode } from "react";
import { FlagIcon, RefreshIcon, SearchIcon, SettingsIcon, ShareUpIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import type { Share } from "../../sharing/use-share";
import { BottomSheet, Notice, Segments, StatusDot } from "../../ui";
import type { LivePage } from "../live-page";
import { PhoneRow, PhoneRows } from "./phone-rows";

interface SpeakerNames {
  shown: boolean;
  onChange: (shown: boolean) => void;
}

interface PhoneMenuSheetProps {
  page: LivePage;
  speakerNames: SpeakerNames;
  /** Null while nothing can be marked */
  markCount: number | null;
  onClose: () => void;
  onSearch: () => void;
  onMarks: () => void;
  share: Share;
}

/** Whatever is not needed at every moment. */
export function PhoneMenuSheet({
  page,
  speakerNames,
  markCount,
  onClose,
  onSearch,
  onMarks,
  share,
}: PhoneMenuSheetProps) {
  const { recorder, languages, display } = page;
  const { t } = languages;
  const search = useTranslations("common.transcriptSearch");
  const marks = useTranslations("common.transcriptMarks");
  const sharing = useTranslations("common.sharing");
  const isIncomplete = useSelected(recorder.state, (state) => state.isIncomplete);
  const then = (action: () => void) => () => {
    onClose();
    action();
  };
  return (
    <BottomSheet title={t("phone.menuTitle")} closeLabel={t("close")} onClose={onClose}>
      <div className="flex flex-col gap-4">
        {isIncomplete && <Notice tone="warn">{t("lifecycle.incomplete")}</Notice>}
        <PhoneRows>
          <PhoneRow plain icon={<SearchIcon />} label={search("open")} onClick={then(onSearch)} />
          {markCount !== null && (
            <PhoneRow
              icon={<FlagIcon filled={markCount > 0} />}
              label={marks("list")}
              value={markCount || undefined}
              onClick={then(onMarks)}
            />
          )}
          {share.canManage && (
            <PhoneRow
              plain
              icon={share.isActive ? <StatusDot tone="ok" className="mx-1" /> : <ShareUpIcon />}
              label={sharing(share.isActive ? "active" : "share")}
              onClick={then(share.open)}
            />
          )}
          {share.canRetry && (
            <PhoneRow
              plain
              icon={<RefreshIcon />}
              label={sharing("retryShare")}
              disabled={share.isLoading}
              onClick={share.retry}
            />
          )}
        </PhoneRows>
        <ReadingSettings display={display} languages={languages} speakerNames={speakerNames} />
        <PhoneRows>
          <PhoneRow icon={<SettingsIcon />} label={t("advancedSettings")} onClick={then(page.onSettings)} />
        </PhoneRows>
      </div>
    </BottomSheet>
  );
}

const FONT_SIZES = [
  { size: 12, label: "phone.fontSmall" },
  { size: 14, label: "phone.fontMedium" },
  { size: 16, label: "phone.fontLarge" },
] as const;

interface ReadingSettingsProps extends Pick<LivePage, "display" | "languages"> {
  speakerNames: SpeakerNames;
}

function ReadingSettings({ display, languages, speakerNames }: ReadingSettingsProps) {
  const { t } = languages;
  const isTranslating = languages.translation.mode !== "off";
  const hiddenHint = isTranslating ? "phone.speakerNamesHiddenCardsHint" : "phone.speakerNamesHiddenHint";
  return (
    <section data-phone-reading="" className="flex flex-col gap-3">
      <h3 className="font-semibold">{t("displayPanel")}</h3>
      <Choice label={t("fontSize")}>
        <Segments
          label={t("fontSize")}
          value={String(display.fontSize)}
          onChange={(size) => display.setFontSize(Number(size))}
          items={FONT_SIZES.map(({ size, label }) => ({ id: String(size), label: t(label) }))}
        />
      </Choice>
      <Choice
        label={t("speakerNames")}
        hint={t(speakerNames.shown ? "phone.speakerNamesShownHint" : hiddenHint)}
      >
        <Segments
          label={t("speakerNames")}
          value={speakerNames.shown ? "shown" : "hidden"}
          onChange={(choice) => speakerNames.onChange(choice === "shown")}
          items={[
            { id: "shown", label: t("speakerNamesShow") },
            { id: "hidden", label: t("speakerNamesHide") },
          ]}
        />
      </Choice>
      {isTranslating && (
        <>
          <Choice label={t("transcriptContent")}>
            <Segments
              label={t("transcriptContent")}
              value={display.contentMode}
              onChange={display.setContentMode}
              items={[
                { id: "bilingual", label: t("contentBilingual") },
                { id: "translation", label: t("contentTranslationOnly") },
              ]}
            />
          </Choice>
          <Choice
            label={t("transcriptCardMode")}
            hint={t(display.cardMode === "paragraph" ? "cardModeHintParagraph" : "cardModeHintSentence")}
          >
            <Segments
              label={t("transcriptCardMode")}
              value={display.cardMode}
              onChange={display.setCardMode}
              items={[
                { id: "sentence", label: t("cardModeSentence") },
                { id: "paragraph", label: t("cardModeParagraph") },
              ]}
            />
          </Choice>
        </>
      )}
    </section>
  );
}

const Choice = ({ label, hint, children }: { label: string; hint?: string; children: ReactNode }) => (
  <div>
    <div className="flex flex-wrap items-center justify-between gap-x-3 gap-y-1.5">
      <span>{label}</span>
      {children}
    </div>
    {hint && <p className="phrase mt-1.5 text-ink-600 text-xs">{hint}</p>}
  </div>
);
