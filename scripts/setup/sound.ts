import { installSystemPackages, isInstalled } from "./system-packages";

/** For machines without any sound; another sound server than the tests' own must not lose its place to it. */
export const ensureSoundServer = () => {
  if (process.platform === "linux" && !isInstalled("pactl")) installSystemPackages("sound", "A sound server");
};
