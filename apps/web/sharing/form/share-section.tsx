import { type ReactNode, useId } from "react";
import { CheckIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { type ShareField, useShareForm } from "./share-form";

interface ShareSectionProps {
  field: ShareField;
  title: ReactNode;
  children: ReactNode;
}

/** One of the questions about sharing, and whether its answer holds already. */
export function ShareSection({ field, title, children }: ShareSectionProps) {
  const t = useTranslations("common.sharing");
  const { saved, status, isUnconfirmed } = useShareForm();
  const isSaving = status === "saving" && isUnconfirmed(field);
  const id = useId();
  return (
    // biome-ignore lint/a11y/useSemanticElements: a legend can't stand beside its mark
    <div role="group" aria-labelledby={id} className="flex min-w-0 flex-col gap-1.5">
      <div className="flex items-center gap-2 leading-5">
        <h3 id={id} className="min-w-0 flex-1 font-semibold">
          {title}
        </h3>
        <span role="status" className="flex flex-none items-center gap-1 font-medium text-ink-600 text-xs">
          {isSaving && t("saving")}
          {!isSaving && saved === field && (
            <span className="flex items-center gap-1 text-ok-600">
              <CheckIcon size={14} strokeWidth={2.2} />
              {t("savedShort")}
            </span>
          )}
        </span>
      </div>
      {children}
    </div>
  );
}
