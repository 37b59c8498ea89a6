import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { createContext } from "react";
import { useRequiredContext } from "../lib/use-required-context";
import type { Rename } from "../meeting-actions/title/use-rename";
import type { Minutes } from "./editing/use-minutes-editing";
import type { Standing } from "./versions/standing";

/** What a link to the page points at */
export interface ReviewFocus {
  item: string | null;
  segment: string | null;
  /** The way to other tools, for the item */
  externalTools: boolean;
}

/** The meeting that is reviewed. Everything on the page is drawn from this one record. */
export interface ReviewedMeeting {
  review: MinutesReview;
  minutes: Minutes;
  standing: Standing;
  isApproved: boolean;
  /** The service answers every change with the whole record, which takes the place of the one before. */
  onReview: (review: MinutesReview) => void;
  rename: Rename;
  focus: ReviewFocus;
  /** Opens the page on which the minutes are drafted anew. */
  onRegenerate: () => void;
}

export const ReviewContext = createContext<ReviewedMeeting | null>(null);
export const useReview = () => useRequiredContext(ReviewContext, "the review page");
