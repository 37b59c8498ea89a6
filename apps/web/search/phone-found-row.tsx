import type { SearchResultItem } from "@rurove/api-client/resources/search";
import type { ComponentProps } from "react";
import { AppLink } from "../navigation/app-link";
import { FoundMarks } from "./found-marks";
import { MarkedText } from "./marked-text";
import { PhoneRowLines } from "./phone-row-lines";
import { splitTitle } from "./split-title";
import { useFoundPlace } from "./use-found-place";

interface PhoneFoundRowProps extends ComponentProps<typeof AppLink> {
  found: SearchResultItem;
}

export function PhoneFoundRow({ found, ...link }: PhoneFoundRowProps) {
  const place = useFoundPlace(found);
  const { kind, session_title, excerpt } = found;
  const { name, rest } = kind === "content" ? { name: null, rest: excerpt } : splitTitle(found);
  return (
    <AppLink {...link} replace>
      <PhoneRowLines
        above={kind !== "meeting" && session_title}
        name={name && <MarkedText {...name} />}
        text={kind !== "meeting" && rest && <MarkedText {...rest} />}
        isTextMain={kind === "content"}
        place={
          <>
            <FoundMarks found={found} isKindKnown />
            <span>{place}</span>
          </>
        }
      />
    </AppLink>
  );
}
