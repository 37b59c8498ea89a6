import { takeShareReturn } from "@rurove/web/lib/return-keys.ts";

// Whoever has signed in beside the shared meeting goes back to it by himself; the same window leads on to it.
const meeting = takeShareReturn();
if (meeting) location.replace(meeting);
