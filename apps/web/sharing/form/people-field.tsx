import { useTranslations } from "../../messages";
import { Notice } from "../../ui";
import { RecipientPicker } from "../people/recipient-picker";
import { useShareForm } from "./share-form";
import { ShareSection } from "./share-section";

/** The members who were chosen, while it is they who may see it. */
export function PeopleField() {
  const t = useTranslations("common.sharing");
  const { audience, isLocked, isStaged, recipients, setPeople, settings, share, touch } = useShareForm();
  if (audience !== "named") return null;
  return (
    <ShareSection
      field="people"
      title={
        <>
          {t("people")}
          {recipients.length > 0 && (
            <span className="num font-normal text-ink-600">
              {" · "}
              {t("peopleCount", { count: recipients.length })}
            </span>
          )}
        </>
      }
    >
      <RecipientPicker
        sessionId={share.sessionId}
        selected={recipients}
        disabled={isLocked}
        touch={touch}
        onChange={setPeople}
      />
      {isStaged && (
        <Notice tone="warn" announce="status">
          {t("stagedNamed", { current: t(`audience.${settings.audience}`) })}
        </Notice>
      )}
    </ShareSection>
  );
}
