import type { AccountProfile } from "@rurove/api-client/resources/auth";
import { useRef, useState } from "react";
import { CheckIcon } from "../../icons";
import { isValidTimeZone } from "../../lib/time-zone";
import { useTranslations } from "../../messages";
import { loadAccountProfile, reloadAccountProfile } from "../../service/account-profile";
import { askedAs } from "../../service/answers";
import { useAnswer } from "../../service/use-answer";
import { Button, Notice, NoticeAction, Skeleton } from "../../ui";
import { ChangePasswordForm } from "./change-password-form";
import { OrgTimeZoneLabel } from "./org-time-zone-label";

/** Somebody else may have changed it since the application began. */
const readProfileAnew = askedAs(loadAccountProfile, reloadAccountProfile);

export function AccountPanel() {
  const t = useTranslations("settings.account");
  const { data: profile, isError, refetch } = useAnswer(readProfileAnew);
  if (profile) return <Account profile={profile} onOutdated={refetch} />;
  if (isError)
    return (
      <Notice
        tone="warn"
        layout="row"
        announce="alert"
        actions={<NoticeAction onClick={refetch}>{t("retry")}</NoticeAction>}
      >
        {t("loadFailed")}
      </Notice>
    );
  return <Skeleton className="h-[11.5rem]" />;
}

interface AccountProps {
  profile: AccountProfile;
  onOutdated: () => void;
}

function Account({ profile, onOutdated }: AccountProps) {
  const t = useTranslations("settings.account");
  const { display_name, email, org_name, org_timezone, role, has_password } = profile;
  const organisation =
    org_name && isValidTimeZone(org_timezone) ? (
      <OrgTimeZoneLabel name={org_name} timeZone={org_timezone} />
    ) : (
      org_name
    );
  const facts = {
    name: display_name,
    email,
    organization: organisation || t("noOrganization"),
    role: t(role === "admin" || role === "member" ? role : "noOrganization"),
  };
  return (
    <>
      <p className="phrase text-ink-600">{t(has_password ? "intro" : "introNoPassword")}</p>
      <dl className="mt-2.5 grid gap-x-4 sm:grid-cols-[9rem_minmax(0,1fr)] sm:gap-y-1.5">
        {(Object.keys(facts) as (keyof typeof facts)[]).map((key) => (
          <div key={key} className="contents">
            <dt className="text-ink-600">{t(key)}</dt>
            <dd className="wrap-anywhere max-sm:mb-2">{facts[key]}</dd>
          </div>
        ))}
      </dl>
      {has_password === false && <PasswordNotSet providers={profile.sign_in_providers} />}
      {has_password && <Password email={email} onOutdated={onOutdated} />}
    </>
  );
}

function PasswordNotSet({ providers }: { providers: AccountProfile["sign_in_providers"] }) {
  const t = useTranslations("settings.account");
  const [provider = "none"] = providers;
  return (
    <div className="mt-3 rounded-control bg-ink-100 px-3.5 py-2.5">
      <p className="font-medium">{t("password")}</p>
      <p className="phrase text-ink-600">
        {t("passwordNotSet", { provider: providers.length > 1 ? "both" : provider })}
      </p>
    </div>
  );
}

function Password({ email, onOutdated }: { email: string; onOutdated: () => void }) {
  const t = useTranslations("settings.account");
  const [step, setStep] = useState<"closed" | "open" | "changed">("closed");
  const hadForm = useRef(false);
  const end = (next: "closed" | "changed") => {
    hadForm.current = true;
    setStep(next);
  };
  if (step === "open")
    return (
      <ChangePasswordForm
        email={email}
        onCancel={() => end("closed")}
        onChanged={() => end("changed")}
        onNotSet={() => {
          setStep("closed");
          onOutdated();
        }}
      />
    );
  return (
    <>
      {step === "changed" && (
        <div role="status" className="mt-3 flex gap-2 text-ok-600">
          <CheckIcon size={18} className="mt-0.5" />
          <div>
            <p>{t("passwordChanged")}</p>
            <div className="text-ink-600 text-xs">
              <p>{t("passwordChangedOtherDevices")}</p>
              <p>{t("passwordChangedThisDevice")}</p>
            </div>
          </div>
        </div>
      )}
      <Button
        type="button"
        autoFocus={hadForm.current}
        className="mt-3 max-sm:min-h-touch"
        onClick={() => setStep("open")}
      >
        {t("changePassword")}
      </Button>
    </>
  );
}
