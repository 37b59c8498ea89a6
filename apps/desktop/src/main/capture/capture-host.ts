/** Which systems let an application record what the computer plays. */

const WINDOWS_11_MINIMUM_BUILD = 22_000;

export interface CaptureHost {
  readonly platform: NodeJS.Platform;
  readonly arch: string;
  /** The system's version, on Windows with its build number. */
  readonly version: string;
}

const numbersOf = (version: string): number[] =>
  /^\d+(\.\d+)*$/.test(version) ? version.split(".").map(Number) : [];

export const isSupportedCaptureHost = ({ platform, arch, version }: CaptureHost): boolean => {
  const [major = 0, minor = 0, build = 0] = numbersOf(version);
  switch (platform) {
    case "win32":
      return arch === "x64" && major === 10 && minor === 0 && build >= WINDOWS_11_MINIMUM_BUILD;
    case "darwin":
      return ["arm64", "x64"].includes(arch) && (major > 14 || (major === 14 && minor >= 2));
    case "linux":
      return arch === "x64";
    default:
      return false;
  }
};
