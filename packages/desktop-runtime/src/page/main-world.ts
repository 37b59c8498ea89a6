import { askForWindowRights } from "./ask-for-window-rights";
import { createCrossing } from "./crossing";
import { reportBlobs } from "./report-blobs";
import { reportVetoes } from "./report-vetoes";
import { askForRights } from "./rights";
import { MAIN_SIDE, SERVICES, type Services, WORLD_LINK } from "./world-link";

/** Runs in the page's own world before its first script. Only the top document has a bridge. */

const deepFreeze = (value: unknown): unknown => {
  if (typeof value !== "object" || value === null || ArrayBuffer.isView(value)) return value;
  for (const member of Object.values(value)) deepFreeze(member);
  return Object.freeze(value);
};

const meet = (event: Event) => {
  event.stopImmediatePropagation();
  createCrossing((event as MouseEvent).relatedTarget as Element, {
    ...MAIN_SIDE,
    receive(name, value) {
      if (name === SERVICES) serve(value as Services);
      else Object.defineProperty(window, name, { value: deepFreeze(value), enumerable: true });
    },
  });
};

const serve = (services: Services) => {
  reportVetoes(services.veto);
  reportBlobs(services.blobMade);
  askForRights(services);
  askForWindowRights(services.mayUse);
};

if (window === top && isSecureContext)
  window.addEventListener(WORLD_LINK, meet, { once: true, capture: true });
else if (isSecureContext) askForWindowRights(async () => false);
