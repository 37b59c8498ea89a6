import { useId } from "react";
import { BrandLogo } from "../../brand";
import { ExternalLinkIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, Modal } from "../../ui";

interface Props {
  orgName: string;
  /** The guide opens in the browser. */
  onGuide: () => void;
  onLater: () => void;
}

export function OrgAdminWelcomeDialog({ orgName, onGuide, onLater }: Props) {
  const t = useTranslations("orgAdmin.welcome");
  const description = useId();
  return (
    <Modal
      size="small"
      title={t("title")}
      closeLabel={t("later")}
      onClose={onLater}
      hero={<BrandLogo variant="mark" className="h-12" />}
      describedBy={description}
    >
      <div className="grid gap-2 text-center">
        <p id={description} className="phrase mb-3 text-ink-600">
          {t("lead", { org: orgName })}
          <br />
          {t("addMembers")}
        </p>
        <Button
          type="button"
          variant="primary"
          size="lg"
          className="min-h-control"
          data-autofocus
          onClick={onGuide}
        >
          {t("guide")}
          <ExternalLinkIcon />
        </Button>
        <p className="text-ink-600 text-xs">{t("browserHint")}</p>
        <Button type="button" variant="ghost" size="lg" onClick={onLater}>
          {t("later")}
        </Button>
      </div>
    </Modal>
  );
}
