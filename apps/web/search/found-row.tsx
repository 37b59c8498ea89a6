import type { SearchResultItem } from "@rurove/api-client/resources/search";
import type { ComponentProps } from "react";
import { AppLink } from "../navigation/app-link";
import { FoundMarks } from "./found-marks";
import { MarkedText } from "./marked-text";
import { RowColumns } from "./row-columns";
import { splitTitle } from "./split-title";
import { useFoundPlace } from "./use-found-place";

interface FoundRowProps extends ComponentProps<typeof AppLink> {
  found: SearchResultItem;
}

export function FoundRow({ found, ...link }: FoundRowProps) {
  const place = useFoundPlace(found, { withMeeting: true });
  const { name, rest } =
    found.kind === "content"
      ? { name: { text: found.title, marks: [] }, rest: found.excerpt }
      : splitTitle(found);
  return (
    <AppLink {...link}>
      <RowColumns
        margin={<FoundMarks found={found} />}
        name={<MarkedText {...name} />}
        text={rest && <MarkedText {...rest} />}
        place={place}
      />
    </AppLink>
  );
}
