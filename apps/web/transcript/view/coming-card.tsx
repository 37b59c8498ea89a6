import { Skeleton } from "../../ui/display/skeleton";
import { CardFrame, type CardLook } from "./card-frame";

interface ComingCardProps {
  look: CardLook;
  startMs: number | null;
}

/** Holds the place of words that were said, and are only now being recognised. */
export const ComingCard = ({ look, startMs }: ComingCardProps) => (
  <CardFrame look={look} speaker="" place={-1} startMs={startMs} isContinuing={false} isComing>
    <span className="sr-only">{look.t("lifecycle.outage.coming")}</span>
    <div className="flex flex-col gap-2.5 py-1.5">
      <Skeleton className="h-2.5 w-[72%] bg-ink-200" />
      <Skeleton className="h-2.5 w-[44%] bg-ink-200" />
    </div>
  </CardFrame>
);
