import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/index";
import { demo } from "./demo-meeting";
import { helpDemo } from "./guided-demo";
import * as helpCenter from "./help-center";
import * as organization from "./organization";
import { adminData } from "./organization-data";
import * as organizationMeetings from "./organization-meetings";
import { pictures } from "./pictures";
import { redadoAdmin } from "./redado-admin";

/** What the service says on pages of its own: administration and the help centre, which open in the browser. */
export const servicePagesEn = {
  common: { redadoAdmin, helpDemo, adminData },
  settings: { ...organization, ...organizationMeetings },
  help: { ...helpCenter, demo, pictures },
} as const satisfies Translated<typeof ja.servicePagesJa>;
