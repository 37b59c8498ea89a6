import { createContext, type ReactNode } from "react";
import { useRequiredContext } from "../../lib/use-required-context";
import { type MinutesOutput, useMinutesOutput } from "../../minutes/output/use-minutes-output";
import { useReview } from "../use-review";

const OutputContext = createContext<MinutesOutput | null>(null);
/** Copies, files, preview and translation of the minutes on the page */
export const useOutput = () => useRequiredContext(OutputContext, "the review page");

export function OutputProvider({ children }: { children: ReactNode }) {
  const { review, minutes } = useReview();
  const { id: sessionId, title } = review.session;
  const { version, revision, language } = minutes;
  const { layers, ...output } = useMinutesOutput({ sessionId, version, revision, language, title });
  return (
    <OutputContext value={output}>
      {children}
      {layers}
    </OutputContext>
  );
}
