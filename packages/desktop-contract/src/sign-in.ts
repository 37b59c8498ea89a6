import { isSafeAppPath } from "./paths";
import { among, type Guarded, recordOf } from "./record";

/** A sign-in that goes through the system browser. */
export const isDesktopSignInInput = recordOf({
  provider: among(["google", "microsoft"]),
  returnPath: isSafeAppPath,
});
export type DesktopSignInInput = Guarded<typeof isDesktopSignInInput>;
