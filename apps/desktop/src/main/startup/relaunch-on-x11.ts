import type { App } from "electron";

/**
 * Under Wayland the mini window cannot place itself or stay on top. True when the application starts again
 * for X11 and this process has nothing more to do.
 */
export const relaunchOnX11 = (
  app: Pick<App, "relaunch" | "exit" | "commandLine">,
  argv: readonly string[],
  platform: NodeJS.Platform,
  env: NodeJS.ProcessEnv,
): boolean => {
  if (platform !== "linux" || !env.DISPLAY) return false;
  if (app.commandLine.getSwitchValue("ozone-platform") !== "wayland") return false;
  if (argv.some((argument) => /^--ozone-platform(=|$)/.test(argument))) return false;
  app.relaunch({ args: [...argv.slice(1), "--ozone-platform=x11"] });
  app.exit(0);
  return true;
};
