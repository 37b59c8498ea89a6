import { spawnSync } from "node:child_process";
import { findBrowser } from "../../packages/desktop-runtime/src/launch/find-browser";

const isInstalled = (tool: string) => spawnSync("which", [tool], { stdio: "ignore" }).status === 0;
const onLinux = (...tools: string[]) => process.platform !== "linux" || tools.every(isInstalled);

/** What we need from the system beside Node.js. */
const TOOLS = {
  browser: { name: "Chromium, Chrome or Edge", isThere: () => findBrowser() !== null },
  display: { name: "a virtual display", isThere: () => onLinux("Xvfb", "openbox", "xdotool") },
  /** Any will do: the tests' own sound server must not take the place of another one. */
  sound: { name: "a sound server", isThere: () => onLinux("pactl") },
};
type Tool = keyof typeof TOOLS;

const MANAGERS = [
  {
    tool: "apt-get",
    install: "apt-get install -y",
    prepare: "apt-get update",
    packages: {
      browser: "chromium",
      display: "xvfb openbox xdotool imagemagick fonts-noto-cjk",
      sound: "pulseaudio pulseaudio-utils",
    },
  },
  {
    tool: "dnf",
    install: "dnf install -y",
    packages: {
      browser: "chromium",
      display: "xorg-x11-server-Xvfb openbox xdotool ImageMagick google-noto-sans-cjk-fonts",
      sound: "pulseaudio pulseaudio-utils",
    },
  },
  {
    tool: "pacman",
    install: "pacman -S --noconfirm",
    packages: {
      browser: "chromium",
      display: "xorg-server-xvfb openbox xdotool imagemagick noto-fonts-cjk",
      sound: "pulseaudio",
    },
  },
  {
    tool: "zypper",
    install: "zypper install -y",
    packages: {
      browser: "chromium",
      display: "xorg-x11-server-Xvfb openbox xdotool ImageMagick noto-sans-cjk-fonts",
      sound: "pulseaudio pulseaudio-utils",
    },
  },
] as const;

const run = (command: string) => {
  // Somebody else may be installing at the same time.
  const patient = command.replace("apt-get", "apt-get -o DPkg::Lock::Timeout=600");
  const [program = "", ...args] = patient.split(" ");
  return spawnSync(program, args, { stdio: ["ignore", "ignore", "inherit"] }).status === 0;
};

/**
 * Installs what this machine lacks when the user may do so without being asked for a password, else ends with the
 * command to type.
 */
export const ensureTools = (...needed: Tool[]) => {
  const missing = needed.filter((tool) => !TOOLS[tool].isThere());
  if (missing.length === 0) return;
  const names = missing.map((tool) => TOOLS[tool].name).join(" and ");
  const manager = MANAGERS.find(({ tool }) => isInstalled(tool));
  if (!manager) throw new Error(`RUROVE needs ${names}; no known package manager was found to install it.`);
  const packages = missing.map((tool) => manager.packages[tool]).join(" ");
  const isRoot = process.getuid?.() === 0;
  if (isRoot || spawnSync("sudo", ["-n", "true"], { stdio: "ignore" }).status === 0) {
    const prefix = isRoot ? "" : "sudo -n ";
    console.log(`Installing ${packages} …`);
    if ("prepare" in manager) run(prefix + manager.prepare);
    if (run(`${prefix}${manager.install} ${packages}`)) return;
  }
  throw new Error(`RUROVE needs ${names}. Install with:  sudo ${manager.install} ${packages}`);
};
