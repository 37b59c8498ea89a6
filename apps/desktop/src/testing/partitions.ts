import { createSessions } from "@rurove/desktop-runtime/session/sessions";

/** The platform's partitions without its pages. Tests put this in the place of the module "electron". */
export const { session, net } = createSessions({ application: "test", userData: "" });
