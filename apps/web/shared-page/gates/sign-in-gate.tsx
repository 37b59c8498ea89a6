import { useEffect } from "react";
import { useLocale } from "use-intl";
import { ExternalLinkIcon } from "../../icons";
import { EXTERNAL_LINK_ATTRS } from "../../lib/paths";
import { clearShareReturn, rememberShareReturn } from "../../lib/return-keys";
import { useTranslations } from "../../messages";
import { getAppLocation } from "../../navigation/hash-router";
import { buttonLook } from "../../ui";
import { RetryButton } from "./retry-button";
import { ShareMessage } from "./share-message";

interface SignInGateProps {
  /** Somebody is signed in who may not see it. */
  isStranger?: boolean;
  onCheck: () => Promise<void>;
}

/** For a meeting that only members may see. Whoever signs in beside it finds it open when he is back. */
export function SignInGate({ isStranger = false, onCheck }: SignInGateProps) {
  const t = useTranslations("common.sharing");
  const auth = useTranslations("common.auth");
  const locale = useLocale();
  // Once the gate is open, nobody comes back to it.
  useEffect(() => clearShareReturn, []);
  return (
    <ShareMessage
      title={t(isStranger ? "strangerTitle" : "loginTitle")}
      description={t(isStranger ? "strangerHelp" : "loginHelp")}
    >
      <div className="grid gap-3.5">
        <a
          href={`/${locale}/login`}
          {...EXTERNAL_LINK_ATTRS}
          {...buttonLook({ variant: "primary", size: "lg" })}
          onClick={() => rememberShareReturn(getAppLocation())}
        >
          {isStranger ? auth("otherAccount") : t("login")}
          <ExternalLinkIcon size={16} />
        </a>
        <RetryButton onRetry={onCheck}>{t("retryLogin")}</RetryButton>
      </div>
    </ShareMessage>
  );
}
