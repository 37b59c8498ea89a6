import { getDesktopEnvironment } from "../desktop/environment";
import { defaultAppLocale, localeOfPath, localizedPath } from "../lib/locales";
import { loadMessages } from "../messages/load-messages";
import { getAppLocation, navigateTo } from "../navigation/hash-router";

// Runs before the rest of the page's script, which is long: the texts are on their way meanwhile.

if (!localizedPath("(/|$)").test(getAppLocation().pathname))
  navigateTo(`/${getDesktopEnvironment()?.locale ?? defaultAppLocale}/meetings`, "replace");

// Whoever draws the page asks for them, too, and sees to a failure.
loadMessages(localeOfPath(getAppLocation().pathname)).catch(() => {});
