import type { ReactNode } from "react";
import { EXTERNAL_LINK_ATTRS } from "../lib/paths";
import { safeHttpsUrl } from "../lib/safe-https-url";

interface OutsideLinkProps {
  /** The name that the other service has given */
  name: string | null | undefined;
  url: string | null | undefined;
  /** Stands after the name of a link */
  icon?: ReactNode;
}

/** What was made in another service; it leads there where its address is safe to open. */
export function OutsideLink({ name, url, icon }: OutsideLinkProps) {
  const safeUrl = safeHttpsUrl(url);
  if (!name || !safeUrl) return name;
  return (
    <a href={safeUrl} {...EXTERNAL_LINK_ATTRS} className="text-link">
      {name}
      {icon}
    </a>
  );
}
