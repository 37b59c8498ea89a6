import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { renameSession } from "@rurove/api-client/resources/sessions";
import type { ReactNode } from "react";
import { useTranslations } from "../messages";
import { getApiClient } from "../service/registry";
import { EditableTitle } from "../ui";

/** What a page gets while its meeting has no transcript yet. */
export interface WaitPageProps {
  review: MinutesReview;
  sessionId: string;
  /** The button that shares the meeting */
  share?: ReactNode;
  /** Gets the meeting as soon as there is something new to show */
  onReview: (review: MinutesReview) => void;
  /** Gets a title that was saved, also when the transcript has taken this page's place meanwhile */
  onTitle: (title: string) => void;
}

/** The head of a meeting, over whatever there is to wait for. */
export function WaitPageFrame({
  review,
  sessionId,
  share,
  onTitle,
  children,
}: WaitPageProps & { children: ReactNode }) {
  const t = useTranslations("common.review");
  const { title, can_decide } = review.session;
  const rename = async (text: string): Promise<boolean> => {
    const next = text.trim();
    if (!next) return false;
    await renameSession(getApiClient(), sessionId, next);
    onTitle(next);
    return true;
  };
  return (
    <div data-full-bleed="" className="flex flex-col">
      <header className="flex min-h-[68px] flex-none items-center justify-between gap-6 pr-4 pb-2 pl-5 max-sm:pl-4">
        {can_decide ? (
          <EditableTitle wrap title={title} label={t("renameTitle")} onSave={rename} />
        ) : (
          <h1 dir="auto" className="wrap-anywhere font-semibold text-lg">
            {title}
          </h1>
        )}
        {share}
      </header>
      {children}
    </div>
  );
}
