import type { ComponentProps } from "react";
import { MinutesColumn } from "../../document/minutes-section";
import { useOutput } from "../output/output-provider";
import { useReview } from "../use-review";

/** Around the minutes, which may be in another language than the application. */
export function MinutesWords(props: ComponentProps<"div">) {
  const { minutes } = useReview();
  const { translation } = useOutput();
  return <MinutesColumn lang={translation.shown?.language ?? minutes.language} {...props} />;
}
