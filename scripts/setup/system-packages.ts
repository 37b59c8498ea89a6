import { spawnSync } from "node:child_process";

/** What the set-up may need from the system, by the name that each package manager gives it. */
const MANAGERS = [
  {
    tool: "apt-get",
    install: "apt-get install -y",
    prepare: "apt-get update",
    names: {
      browser: "chromium",
      display: "xvfb openbox xdotool imagemagick fonts-noto-cjk",
      sound: "pulseaudio pulseaudio-utils",
    },
  },
  {
    tool: "dnf",
    install: "dnf install -y",
    names: {
      browser: "chromium",
      display: "xorg-x11-server-Xvfb openbox xdotool ImageMagick google-noto-sans-cjk-fonts",
      sound: "pulseaudio pulseaudio-utils",
    },
  },
  {
    tool: "pacman",
    install: "pacman -S --noconfirm",
    names: {
      browser: "chromium",
      display: "xorg-server-xvfb openbox xdotool imagemagick noto-fonts-cjk",
      sound: "pulseaudio",
    },
  },
  {
    tool: "zypper",
    install: "zypper install -y",
    names: {
      browser: "chromium",
      display: "xorg-x11-server-Xvfb openbox xdotool ImageMagick noto-sans-cjk-fonts",
      sound: "pulseaudio pulseaudio-utils",
    },
  },
] as const;

export const isInstalled = (tool: string) => spawnSync("which", [tool], { stdio: "ignore" }).status === 0;

const run = (command: string) => {
  const [program = "", ...args] = command.split(" ");
  return spawnSync(program, args, { stdio: ["ignore", "ignore", "inherit"] }).status === 0;
};

/** Installs when this user may do so without being asked for a password, else ends with the command to type. */
export const installSystemPackages = (need: "browser" | "display" | "sound", purpose: string) => {
  const manager = MANAGERS.find(({ tool }) => isInstalled(tool));
  if (!manager)
    throw new Error(`${purpose} is missing and no known package manager was found to install it.`);
  const command = `${manager.install} ${manager.names[need]}`;
  const isRoot = process.getuid?.() === 0;
  const may = isRoot || spawnSync("sudo", ["-n", "true"], { stdio: "ignore" }).status === 0;
  if (may) {
    const prefix = isRoot ? "" : "sudo -n ";
    console.log(`Installing ${manager.names[need]} …`);
    if ("prepare" in manager) run(prefix + manager.prepare);
    if (run(prefix + command)) return;
  }
  throw new Error(`${purpose} is missing. Install it with:\n\n  sudo ${command}\n`);
};
