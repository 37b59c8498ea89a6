import { useEffect, useRef } from "react";
import { UnreadWords } from "../../kept-here/unread-words";
import { WordsToCopy } from "../../kept-here/words-to-copy";
import { useTranslations } from "../../messages";
import { Badge, Button } from "../../ui";
import { BackgroundForm } from "./background-form";
import { SettingSection } from "./setting-section";
import type { FolderBackground } from "./use-folder-background";

/** What recognition and minutes know about every new meeting from the start. */
export function BackgroundSetting({ background }: { background: FolderBackground }) {
  const t = useTranslations("common.projects.background");
  const { canWrite, stored, begin } = background;
  const isOpen = background.isOpen && canWrite;
  const opener = useRef<HTMLButtonElement>(null);
  const wasOpen = useRef(isOpen);
  useEffect(() => {
    if (wasOpen.current && !isOpen) opener.current?.focus();
    wasOpen.current = isOpen;
  }, [isOpen]);

  const actions = !isOpen && (
    <>
      <Badge tone={stored ? "brand" : "neutral"}>{t(stored ? "set" : "unset")}</Badge>
      {stored && canWrite && (
        <Button ref={opener} type="button" variant="ghost" size="sm" className="-mr-2" onClick={begin}>
          {t("edit")}
        </Button>
      )}
    </>
  );
  return (
    <SettingSection title={t("title")} hint={t("sub")} actions={actions}>
      <UnreadWords place={background.place} className="mt-2" />
      {!canWrite && background.hasChanges && (
        <div className="mt-2">
          <WordsToCopy reason={t("cannotSave")} words={background.text} onDiscard={background.discard} />
        </div>
      )}
      {isOpen ? (
        <BackgroundForm background={background} />
      ) : stored ? (
        <>
          <Told>{stored}</Told>
          <p className="phrase text-ink-600 text-xs">{t("note")}</p>
        </>
      ) : canWrite ? (
        <>
          <p className="phrase mt-2">{t("pitch")}</p>
          <div className="my-3 rounded-control border border-ink-300 border-dashed px-3.5 py-2.5">
            <p className="text-ink-600 text-xs">{t("exampleLabel")}</p>
            <p className="mt-1 whitespace-pre-line">{t("example")}</p>
          </div>
          <Button ref={opener} type="button" className="max-sm:min-h-touch" onClick={begin}>
            {t("write")}
          </Button>
        </>
      ) : (
        <p className="phrase mt-2 text-ink-600">{t("unsetMember")}</p>
      )}
      <p role="status" className="phrase mt-1.5 text-ok-700 text-xs empty:hidden">
        {background.hasSaved && t(stored ? "saved" : "cleared")}
      </p>
    </SettingSection>
  );
}

/** Words of a member, apart from those of the page */
const Told = ({ children }: { children: string }) => (
  <p dir="auto" className="wrap-anywhere my-2 whitespace-pre-line border-ink-200 border-l-2 pl-3">
    {children}
  </p>
);
