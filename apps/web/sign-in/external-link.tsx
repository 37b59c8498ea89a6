import type { ReactNode } from "react";
import { openExternal } from "../desktop/open-in-browser";

interface Props {
  href: string;
  /** Learns each time whether the system browser was opened. */
  onOpened: (opened: boolean) => void;
  className?: string;
  children: ReactNode;
}

/** A link to a page on the web; this window stays where it is. */
export function ExternalLink({ href, onOpened, className = "text-link", children }: Props) {
  return (
    <a
      href={href}
      // Whoever guards this window's page has nothing to ask.
      target="browser"
      className={className}
      onClick={(event) => {
        event.preventDefault();
        void openExternal({ purpose: "external-link", url: href }).then(onOpened);
      }}
    >
      {children}
    </a>
  );
}
