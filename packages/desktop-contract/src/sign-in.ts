import { isSafeAppPath } from "./paths";
import { among, recordOf } from "./record";

/** Whose accounts open the application. */
const SIGN_IN_PROVIDERS = ["google", "microsoft"] as const;
export type SignInProvider = (typeof SIGN_IN_PROVIDERS)[number];

/** A sign-in that goes through the system browser. */
export const isDesktopSignInInput = recordOf({
  provider: among(SIGN_IN_PROVIDERS),
  returnPath: isSafeAppPath,
});
