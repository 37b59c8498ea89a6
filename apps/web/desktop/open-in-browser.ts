import { isHelpArticle } from "@rurove/desktop-contract/browser-pages";
import type { DesktopExternalTarget } from "@rurove/desktop-contract/external-target";
import { isSafeAdminPath } from "@rurove/desktop-contract/paths";
import { type DesktopResult, isDesktopResult, isVoid } from "@rurove/desktop-contract/result";
import { getDesktopBridge } from "./bridge";
import { browserOriginOf } from "./environment";

/** The shell's answer, or null when there is none; never rejects. */
export async function requestExternal(target: DesktopExternalTarget): Promise<DesktopResult<null> | null> {
  try {
    const result = await getDesktopBridge()?.openExternal(target);
    return isDesktopResult(result, isVoid) ? result : null;
  } catch {
    return null;
  }
}

/** Answers whether the system browser, or whatever else shows the target, was opened. */
export async function openExternal(target: DesktopExternalTarget): Promise<boolean> {
  return (await requestExternal(target))?.ok ?? false;
}

export async function openAdminInBrowser(path: string): Promise<boolean> {
  return isSafeAdminPath(path) && openExternal({ purpose: "admin", path });
}

/** Help articles stand on the web application's origin. */
export async function openHelpInBrowser(href: string): Promise<boolean> {
  const origin = browserOriginOf();
  if (!origin || !URL.canParse(href, origin)) return false;
  const url = new URL(href, origin);
  return (
    url.origin === new URL(origin).origin &&
    isHelpArticle(url) &&
    openExternal({ purpose: "help", url: url.href })
  );
}
