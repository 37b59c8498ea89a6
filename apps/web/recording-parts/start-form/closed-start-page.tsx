import type { ReactNode } from "react";
import { useLocale } from "use-intl";
import { AppLink } from "../../navigation/app-link";
import { buttonLook, EmptyState } from "../../ui";

interface ClosedStartPageProps {
  icon?: ReactNode;
  /** Why no meeting can begin this way now */
  reason: string;
  backLabel: string;
}

/** Instead of a form that could only be refused. */
export function ClosedStartPage({ icon, reason, backLabel }: ClosedStartPageProps) {
  const locale = useLocale();
  return (
    <EmptyState
      icon={icon}
      line={reason}
      action={
        <AppLink href={`/${locale}/meetings`} {...buttonLook({})}>
          {backLabel}
        </AppLink>
      }
    />
  );
}
