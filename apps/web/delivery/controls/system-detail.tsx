import { useTranslations } from "../../messages";
import { Disclosure } from "../../ui";

/** The other service's own words, for whoever asks its support. */
export function SystemDetail({ text }: { text: string }) {
  const t = useTranslations("connectors.execution");
  return (
    <Disclosure title={t("systemDetail")}>
      <p lang="en" className="wrap-anywhere mono whitespace-pre-wrap text-xs">
        {text}
      </p>
    </Disclosure>
  );
}
