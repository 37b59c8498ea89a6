import type { ReactNode } from "react";
import { useLocale } from "use-intl";
import { AppLink } from "../../navigation/app-link";
import { buttonLook, EmptyState } from "../../ui";

interface ClosedStartPageProps {
  icon?: ReactNode;
  /** Why no meeting can begin this way now */
  reason: string;
  backLabel: string;
  /** For what may be otherwise in a moment */
  retry?: ReactNode;
}

/** Instead of a form that could only be refused. */
export function ClosedStartPage({ icon, reason, backLabel, retry }: ClosedStartPageProps) {
  const locale = useLocale();
  return (
    <EmptyState
      icon={icon}
      line={reason}
      action={
        <div className="flex flex-wrap justify-center gap-2">
          {retry}
          <AppLink href={`/${locale}/meetings`} {...buttonLook({})}>
            {backLabel}
          </AppLink>
        </div>
      }
    />
  );
}
