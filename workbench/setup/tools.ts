import { spawnSync } from "node:child_process";
import { findBrowser } from "../../packages/desktop-runtime/src/launch/find-browser";
import { askWhyRefused, NEEDED_BROWSER } from "../../packages/desktop-runtime/src/launch/oldest-browser";

const isInstalled = (tool: string) => spawnSync("which", [tool], { stdio: "ignore" }).status === 0;

const onLinux =
  (name: string, ...programs: string[]) =>
  () =>
    process.platform !== "linux" || programs.every(isInstalled) ? null : name;

const lackOfBrowser = () => {
  const program = findBrowser();
  return program ? askWhyRefused(program) : NEEDED_BROWSER;
};

/** What we need from the system beside Node.js. Each answers with its name when it is missing. */
const TOOLS = {
  browser: lackOfBrowser,
  display: onLinux("a virtual display", "Xvfb", "openbox", "xdotool"),
  /** Any will do: the tests' own sound server must not take the place of another one. */
  sound: onLinux("a sound server", "pactl"),
  package: onLinux("the tools for a package", "dpkg-deb", "strip"),
  bareSystem: onLinux("the tools for a bare system", "debootstrap", "openssl"),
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

/** Every manager has these under the same names. */
const COMMON_PACKAGES = { package: "dpkg binutils", bareSystem: "debootstrap openssl" };

const run = (command: string) => {
  // Somebody else may be installing at the same time.
  const patient = command.replace("apt-get", "apt-get -o DPkg::Lock::Timeout=600");
  const [program = "", ...args] = patient.split(" ");
  return spawnSync(program, args, { stdio: ["ignore", "ignore", "inherit"] }).status === 0;
};

const mayInstall = (): boolean =>
  process.getuid?.() === 0 || spawnSync("sudo", ["-n", "true"], { stdio: "ignore" }).status === 0;

/** Answers with what is left for the user to do. */
const install = (tools: Tool[]): string => {
  // No package takes the place of a browser that somebody has named.
  if (process.env.RUROVE_BROWSER && tools.includes("browser")) return "";
  const manager = MANAGERS.find(({ tool }) => isInstalled(tool));
  if (!manager) return " No known package manager was found to install it.";
  const packages = tools.map((tool) => ({ ...COMMON_PACKAGES, ...manager.packages })[tool]).join(" ");
  if (mayInstall()) {
    const prefix = process.getuid?.() === 0 ? "" : "sudo -n ";
    console.log(`Installing ${packages} …`);
    if ("prepare" in manager) run(prefix + manager.prepare);
    if (run(`${prefix}${manager.install} ${packages}`)) return "";
  }
  return ` Install with:  sudo ${manager.install} ${packages}`;
};

/**
 * Installs what this machine lacks when the user may do so without being asked for a password. Otherwise it ends the
 * process, with one command to type for all of it: no caller has an error to show.
 */
export const ensureTools = (...tools: Tool[]): void => {
  // A browser has windows, and those need a display.
  const needed = new Set<Tool>(
    tools.includes("browser") && !process.env.DISPLAY ? [...tools, "display"] : tools,
  );
  const findMissing = () => [...needed].filter((tool) => TOOLS[tool]() !== null);
  const missing = findMissing();
  if (missing.length === 0) return;
  const advice = install(missing);
  const left = findMissing().map((tool) => String(TOOLS[tool]()));
  if (left.length === 0) return;
  console.error(`RUROVE needs ${new Intl.ListFormat("en-GB").format(left)}.${advice}`);
  process.exit(1);
};
