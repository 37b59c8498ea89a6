import type { DesktopConfig } from "../src/main/startup/desktop-config";
import type { MacSigning } from "./macos/make-mac-archive";

export interface SigningKeys {
  readonly mac: MacSigning | null;
  readonly windows: boolean;
}

/** What signs a release for this system. Only on the development channel may that be nobody. */
export const signingKeys = (
  channel: DesktopConfig["releaseChannel"],
  env: NodeJS.ProcessEnv,
  platform = process.platform,
): SigningKeys => {
  const { RUROVE_MAC_IDENTITY: identity, RUROVE_MAC_NOTARY: keychainProfile } = env;
  const keys = {
    mac: identity && keychainProfile ? { identity, keychainProfile } : null,
    windows: Boolean(env.WINDOWS_CERTIFICATE_FILE || env.WINDOWS_SIGN_WITH_PARAMS),
  };
  if (channel === "development") return keys;
  if (platform === "darwin" && !keys.mac)
    throw new Error("macOS opens signed applications only: set RUROVE_MAC_IDENTITY and RUROVE_MAC_NOTARY.");
  if (platform === "win32" && !keys.windows)
    throw new Error(
      "Windows warns of unsigned installers: set WINDOWS_SIGN_WITH_PARAMS, without /fd, /tr and /td, or " +
        "WINDOWS_CERTIFICATE_FILE and its password.",
    );
  return keys;
};
