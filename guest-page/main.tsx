import { createApiClient } from "@rurove/api-client/create-client";
import { localeOfPath } from "@rurove/web/lib/locales.ts";
import { loadMessages } from "@rurove/web/messages/index.ts";
import { getAppLocation } from "@rurove/web/navigation/hash-router.ts";
import { registerApiClient } from "@rurove/web/service/registry.ts";
import { applyStoredTheme } from "@rurove/web/theme/index.ts";
import { createRoot } from "react-dom/client";
import { GuestRoot } from "./guest-root";

applyStoredTheme();
// For the one question whether the guest is a member, too.
registerApiClient(createApiClient({ baseUrl: "" }));

void loadMessages(localeOfPath(getAppLocation().pathname)).then(
  () => createRoot(document.getElementById("root") as HTMLElement).render(<GuestRoot />),
  // The connection broke off in between; without its texts the page can't even say so.
  () => setTimeout(() => location.reload(), 1000),
);
