import { SHARE_MAX_DAYS } from "@rurove/api-client/resources/shares";
import { useState } from "react";
import { addDays, dateInTimeZone } from "../../lib/time-zone";
import { useTranslations } from "../../messages";
import { DateInput, Select } from "../../ui";
import { EXPIRY_CHOICES, expiryDays, expiryRange } from "../rules/expiry-days";
import { useShareForm } from "./share-form";
import { ShareSection } from "./share-section";
import { useShareDates } from "./use-share-dates";

const OWN_DATE = "custom";

/** How long the link works. */
export function ExpiryField() {
  const t = useTranslations("common.sharing");
  const { date, timeZone, today } = useShareDates();
  const { isActive, isLocked, record, setExpiry, settings, isUnconfirmed } = useShareForm();
  const days = settings.expiry_days;
  const [wantsOwnDate, setOwnDate] = useState(false);
  const isOwnDate = wantsOwnDate || !EXPIRY_CHOICES.includes(days);
  /** A date whose year is being typed lies far away for a moment. */
  const [typed, setTyped] = useState<string | null>(null);
  const until =
    isActive && record.expires_at && !isUnconfirmed("expiry")
      ? dateInTimeZone(record.expires_at, timeZone)
      : addDays(today, days);
  const { min, max } = expiryRange(today);

  const choose = (value: string) => {
    setOwnDate(value === OWN_DATE);
    if (value !== OWN_DATE) setExpiry(Number(value));
  };
  const take = (value: string) => {
    setTyped(null);
    if (value) setExpiry(expiryDays(today, value));
  };
  return (
    <ShareSection field="expiry" title={t("expiry")}>
      <div className="flex flex-wrap items-center gap-x-3 gap-y-1">
        <span className="w-37">
          <Select
            controlSize="sm"
            className="max-sm:h-touch"
            aria-label={t("expiry")}
            value={isOwnDate ? OWN_DATE : days}
            disabled={isLocked}
            onChange={({ target }) => choose(target.value)}
          >
            {EXPIRY_CHOICES.map((count) => (
              <option key={count} value={count}>
                {t("days", { count })}
              </option>
            ))}
            <option value={OWN_DATE}>{t("customDate")}</option>
          </Select>
        </span>
        {isOwnDate && (
          <span className="w-37">
            <DateInput
              controlSize="sm"
              className="max-sm:h-touch"
              aria-label={t("expiryDate")}
              min={min}
              max={max}
              value={typed ?? until}
              disabled={isLocked}
              onChange={({ target: { value } }) =>
                value >= min && value <= max ? take(value) : setTyped(value)
              }
              onBlur={() => typed !== null && take(typed)}
            />
          </span>
        )}
        <p className="num text-ink-600 text-xs">
          {isOwnDate ? t("expiryMax", { count: SHARE_MAX_DAYS }) : t("expiresAt", { date: date(until) })}
        </p>
      </div>
    </ShareSection>
  );
}
