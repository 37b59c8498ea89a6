import { useState } from "react";
import { CopyIcon, EyeIcon, LanguageGlobeIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, IconButton } from "../../ui";
import { NotHereYetDialog } from "../../ui/display/not-here-yet";

/** Holds the places of preview, copy and translation above the minutes. */
export function MinutesTools({ approved }: { approved: boolean }) {
  const t = useTranslations("common.review");
  const [opened, setOpened] = useState<string | null>(null);
  return (
    <>
      {approved && (
        <IconButton label={t("document.preview")} onClick={() => setOpened(t("document.preview"))}>
          <EyeIcon size={20} />
        </IconButton>
      )}
      <Button type="button" title={t("copy.copy")} onClick={() => setOpened(t("copy.copy"))}>
        <CopyIcon />
        <span className="max-[1100px]:sr-only">{t("copy.copy")}</span>
      </Button>
      <Button
        type="button"
        variant="ghost"
        title={t("translate.buttonLabel")}
        onClick={() => setOpened(t("translate.title"))}
      >
        <LanguageGlobeIcon />
        <span className="max-[1100px]:sr-only">{t("translate.button")}</span>
      </Button>
      {opened && <NotHereYetDialog title={opened} onClose={() => setOpened(null)} />}
    </>
  );
}
