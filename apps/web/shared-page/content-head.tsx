import type { SharedContent } from "@rurove/api-client/resources/shared-meetings";
import type { ReactNode } from "react";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { MeetingHeading } from "../ui";
import type { Grant } from "./record/create-shared-meeting";
import { useMeetingDate } from "./use-meeting-date";

interface ContentHeadProps {
  content: Pick<SharedContent, "title" | "started_at" | "timezone">;
  grant: Pick<Grant, "expires_at">;
  /** Before the dates */
  badge?: ReactNode;
  /** Tools for what stands below */
  children?: ReactNode;
}

/** Which meeting it is, and for how long the link leads to it. */
export function ContentHead({ content, grant, badge, children }: ContentHeadProps) {
  const t = useTranslations("common.sharing");
  const isPhone = useIsPhone();
  const { title, started_at, timezone } = content;
  const date = useMeetingDate(timezone);

  const start = started_at && date(started_at);
  const end =
    grant.expires_at && t(isPhone ? "linkExpiresAt" : "expiresAt", { date: date(grant.expires_at) });
  return (
    <header className="flex min-h-13 flex-none items-center gap-3 pr-4 pb-2 pl-5 max-sm:pl-4">
      <div className="min-w-0 flex-1">
        <MeetingHeading
          title={title}
          className="truncate font-semibold text-lg leading-7 max-sm:line-clamp-2 max-sm:whitespace-normal"
        />
        <div className="flex flex-wrap items-center gap-x-2">
          {badge}
          <p className="num text-ink-600 text-xs max-sm:grid">
            {isPhone ? (
              <>
                <span>{start}</span>
                <span>{end}</span>
              </>
            ) : (
              [start, end].filter(Boolean).join(" · ")
            )}
          </p>
        </div>
      </div>
      {children && (
        <div className="relative flex items-center justify-end gap-1 has-[search:not([inert])]:flex-1">
          {children}
        </div>
      )}
    </header>
  );
}
