import { useState } from "react";
import { ChevronDownIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { BottomSheet, Button, OptionSelect, RadioButton } from "../../ui";
import { AUDIENCES, type Audience, isOutside } from "../rules/audiences";
import { AudienceLabel, AudienceTile } from "./audience-label";
import { useShareForm } from "./share-form";
import { ShareSection } from "./share-section";

/** Who may see it. */
export function AudienceField() {
  const t = useTranslations("common.sharing");
  const { audience, isLocked, isStaged, isUnconfirmed, pickAudience, record, share, status, touch } =
    useShareForm();
  // A sheet would cover the recording that a panel leaves in use.
  const hasSheet = touch && share.kind === "meeting";
  const [isChoosing, setChoosing] = useState(false);

  const isAllowed = (one: Audience) => record.allowed_options[`sharing_${one}`];
  // What was chosen before the organisation forbade it is still shown.
  const offered = AUDIENCES.filter((one) => isAllowed(one) || one === audience);
  const groups = [
    { options: offered.filter((one) => !isOutside(one)) },
    { title: t("outsideOrg"), options: offered.filter(isOutside) },
  ];

  const note = () => {
    if (isStaged) return t("needPeople");
    if (!isUnconfirmed("audience")) return t(`audienceShort.${audience}`);
    const current = t(`audience.${record.settings.audience}`);
    return status === "unsure"
      ? t("unsureAudience", { current, next: t(`audience.${audience}`) })
      : t("untilSaved");
  };
  const chosen = <AudienceLabel audience={audience} name={t(`audience.${audience}`)} note={note()} />;
  const label = `${t("who")}: ${t(`audience.${audience}`)}`;
  return (
    <ShareSection field="audience" title={t("who")}>
      {hasSheet ? (
        <button
          type="button"
          aria-label={label}
          aria-haspopup="dialog"
          aria-expanded={isChoosing}
          disabled={isLocked}
          className="ui-input flex h-auto items-center gap-2.5 py-1.5 pr-3 pl-1.5 text-left"
          onClick={() => setChoosing(true)}
        >
          <span className="min-w-0 flex-1">{chosen}</span>
          <ChevronDownIcon className="text-ink-500" />
        </button>
      ) : (
        <OptionSelect
          label={label}
          listLabel={t("who")}
          value={audience}
          groups={groups.map(({ title, options }) => ({
            title,
            options: options.map((one) => ({
              value: one,
              lead: <AudienceTile audience={one} />,
              label: <span className="font-medium">{t(`audience.${one}`)}</span>,
              hint: t(`audienceShort.${one}`),
              disabled: !isAllowed(one),
            })),
          }))}
          disabled={isLocked}
          onChoose={(one) => pickAudience(one as Audience)}
        >
          {chosen}
        </OptionSelect>
      )}
      {isChoosing && (
        <BottomSheet
          title={t("who")}
          closeLabel={t("close")}
          onClose={() => setChoosing(false)}
          footer={
            <Button type="button" size="lg" onClick={() => setChoosing(false)}>
              {t("backToShare")}
            </Button>
          }
        >
          {groups.map(({ title, options }) => (
            <div key={title ?? ""} className="[&+&]:mt-2 [&+&]:border-ink-200 [&+&]:border-t [&+&]:pt-3">
              {title && options.length > 0 && <p className="pb-1 text-ink-600 text-xs">{title}</p>}
              {options.map((one) => (
                // biome-ignore lint/a11y/noLabelWithoutControl: the radio button is its control
                <label
                  key={one}
                  className="flex cursor-pointer items-center gap-3 py-3 has-disabled:cursor-not-allowed has-disabled:opacity-60"
                >
                  <span className="min-w-0 flex-1">
                    <AudienceLabel
                      audience={one}
                      name={t(`audience.${one}`)}
                      note={t(`audienceShort.${one}`)}
                    />
                  </span>
                  <RadioButton
                    name="share-audience"
                    className="size-5"
                    checked={one === audience}
                    disabled={!isAllowed(one)}
                    data-autofocus={one === audience || undefined}
                    onChange={() => {
                      setChoosing(false);
                      pickAudience(one);
                    }}
                  />
                </label>
              ))}
            </div>
          ))}
        </BottomSheet>
      )}
    </ShareSection>
  );
}
