import { type ReactNode, useState } from "react";
import {
  CopyIcon,
  DownloadIcon,
  EyeIcon,
  LanguageGlobeIcon,
  ListIcon,
  LockIcon,
  PencilIcon,
  RefreshIcon,
  ShareUpIcon,
  StarToggleIcon,
} from "../../icons";
import { useTranslations } from "../../messages";
import { MINUTES_FILE_FORMATS, MINUTES_FILES } from "../../minutes/output/download-minutes-file";
import { BottomSheet, MenuRow, MenuSeparator } from "../../ui";
import { useEditing } from "../editing/editing-provider";
import { useOutput } from "../output/output-provider";
import { useSharing } from "../sharing/sharing-provider";
import { useReview } from "../use-review";
import { useVersionList } from "../versions/use-version-list";

interface MoreSheetProps {
  onRename: () => void;
  /** Null while there is nothing to rate */
  onRate: (() => void) | null;
  onClose: () => void;
}

/** What can be done with the minutes besides the one thing that the bar offers. */
export function MoreSheet({ onRename, onRate, onClose }: MoreSheetProps) {
  const { review, minutes, standing, isApproved } = useReview();
  const editing = useEditing();
  const output = useOutput();
  const sharing = useSharing();
  const t = useTranslations("common.review");
  const shareText = useTranslations("common.sharing");
  const { listed, hidden } = useVersionList();
  const [isChoosingVersion, setChoosingVersion] = useState(false);

  const row = (icon: ReactNode, label: string, action: () => void, hint?: string, lock?: string | null) => (
    <MenuRow
      key={label}
      lead={lock ? <LockIcon size={18} /> : icon}
      hint={lock ?? hint}
      aria-disabled={lock ? true : undefined}
      className="min-h-touch"
      onClick={() => {
        if (lock) return;
        onClose();
        action();
      }}
    >
      {label}
    </MenuRow>
  );
  const untilApproved = isApproved ? null : t("draftReminder.locked");
  const fileLock = () => {
    if (!isApproved) return t("phone.openApprovedHint");
    return output.document.status === "ready" ? null : t("document.preparing");
  };

  if (isChoosingVersion)
    return (
      <BottomSheet
        view="versions"
        title={t("versions.listLabel")}
        closeLabel={t("document.close")}
        onClose={onClose}
      >
        {listed.map((entry) => (
          <MenuRow
            key={entry.version}
            lead={entry.name}
            hint={entry.history}
            aria-current={entry.version === minutes.version || undefined}
            className="min-h-touch"
            onClick={() => {
              onClose();
              if (entry.version !== minutes.version) entry.open();
            }}
          >
            {entry.label}
          </MenuRow>
        ))}
        {hidden && <p className="phrase px-3 pt-2 text-ink-600 text-xs">{hidden}</p>}
      </BottomSheet>
    );
  return (
    <BottomSheet title={t("phone.moreTitle")} closeLabel={t("document.close")} onClose={onClose}>
      {standing.isLatest &&
        row(
          <PencilIcon size={18} />,
          t("edit"),
          editing.begin,
          isApproved ? t("phone.reviseHint") : undefined,
          output.translation.shown ? t("translate.editLocked") : null,
        )}
      {standing.isLatest &&
        row(
          <RefreshIcon size={18} />,
          t("regenerate.button"),
          editing.regenerate,
          t("regenerate.tip", { remaining: review.generation.remaining }),
          editing.regenerationLock,
        )}
      <MenuSeparator />
      {row(<CopyIcon size={18} />, t("copy.copy"), () => void output.copying.copy(output.copying.format))}
      {output.translation.isOffered &&
        row(<LanguageGlobeIcon size={18} />, t("translate.button"), output.openTranslation)}
      {sharing.canManage &&
        row(<ShareUpIcon size={18} />, shareText(sharing.isActive ? "active" : "share"), sharing.open)}
      {sharing.canRetry && row(<RefreshIcon size={18} />, shareText("retryShare"), sharing.retry)}
      {row(<EyeIcon size={18} />, t("document.preview"), output.openPreview, undefined, untilApproved)}
      {MINUTES_FILE_FORMATS.map((format) =>
        row(
          <DownloadIcon size={18} />,
          t("phone.downloadAs", { format: MINUTES_FILES[format] }),
          () => output.download(format),
          undefined,
          fileLock(),
        ),
      )}
      <MenuSeparator />
      <MenuRow
        lead={<ListIcon size={18} />}
        hint={t("versions.showing", { version: minutes.version })}
        className="min-h-touch"
        onClick={() => setChoosingVersion(true)}
      >
        {t("versions.switch")}
      </MenuRow>
      {review.session.can_decide && row(<PencilIcon size={18} />, t("renameTitle"), onRename)}
      {onRate && row(<StarToggleIcon size={18} />, t("feedback.bubble"), onRate)}
    </BottomSheet>
  );
}
