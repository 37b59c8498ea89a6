import { type ChildProcess, execFileSync } from "node:child_process";
import { once } from "node:events";
import { copyFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import type { Readable } from "node:stream";
import { RETURN_SCHEME } from "../../apps/desktop/src/main/startup/return-link";
import { readProcess } from "../../workbench/application/process-tree";
import { spawnTied } from "../../workbench/setup/spawn-tied";

const PATH = "/usr/sbin:/usr/bin:/sbin:/bin";
/** Of nobody else on this machine. */
const MEMBER = 41_473;
const HOME = "/home/member";
const SECURITY_ARCHIVES = "http://deb.debian.org/debian-security";
const SHARED = "/shared";

/**
 * Keeps the system running. It has a root of its own, in which its programs can have one, too: browsers lock up their
 * pages that way. The first process lasts as long as the pipe to it, and takes all others and the mounts along.
 */
const BOOT = `set -e
system=$1 shared=$2
mount --bind "$system" "$system"
mount -t proc proc "$system/proc"
mount --rbind /dev "$system/dev"
mkdir -p "$system/former" "$system${SHARED}" "$system/tmp/.X11-unix"
mount --bind "$shared" "$system${SHARED}"
mount --bind /tmp/.X11-unix "$system/tmp/.X11-unix"
cd "$system"
pivot_root . former
umount -l /former
echo running
cat`;

const boot = async (system: string, shared: string) => {
  const args = ["--mount", "--pid", "--fork", "sh", "-c", BOOT, "boot", system, shared];
  const machine = spawnTied("unshare", args, { stdio: ["pipe", "pipe", "inherit"] });
  await once(machine.stdout as Readable, "data");
  const [first = ""] = readProcess(String(machine.pid), `task/${machine.pid}/children`).split(" ");
  return { machine, enter: ["--target", first, "--mount", "--pid", "--root", "--wd"] };
};

export interface BareSystemOptions {
  /** A release of Debian, such as "bookworm", or "bookworm-security" for one with all corrections. */
  readonly archive: string;
  /** Gets the system and all that belongs to it. */
  readonly folder: string;
  readonly hosts: readonly string[];
  /** Where the hosts are found. */
  readonly address: string;
  /** A certificate that the system shall trust. */
  readonly authority: string;
}

export type BareSystem = Awaited<ReturnType<typeof makeBareSystem>>;

/** The smallest Debian that can install a package: no desktop, no browser, no library that somebody might miss. */
export const makeBareSystem = async ({ archive, folder, hosts, address, authority }: BareSystemOptions) => {
  const system = join(folder, "system");
  const shared = join(folder, "shared");
  mkdirSync(shared, { recursive: true });
  const [release = ""] = archive.split("-");
  execFileSync("debootstrap", ["--variant=minbase", release, system], {
    stdio: ["ignore", "ignore", "inherit"],
  });

  const write = (path: string, text: string, mode = 0o644) => {
    mkdirSync(dirname(join(system, path)), { recursive: true });
    writeFileSync(join(system, path), text, { mode });
  };
  if (archive !== release)
    write("etc/apt/sources.list.d/security.list", `deb ${SECURITY_ARCHIVES} ${archive} main\n`);
  copyFileSync("/etc/resolv.conf", join(system, "etc/resolv.conf"));
  write("etc/hosts", `127.0.0.1 localhost\n${address} ${hosts.join(" ")}\n`);
  write("usr/local/share/ca-certificates/trial.crt", authority);
  const policies = {
    CACertificates: [authority.replace(/-----[^-]+-----|\s/g, "")],
    // Otherwise the browser asks its member, and only there.
    AutoLaunchProtocolsFromOrigins: [{ protocol: RETURN_SCHEME, allowed_origins: ["*"] }],
  };
  write("etc/chromium/policies/managed/trial.json", JSON.stringify(policies));

  const { machine, enter } = await boot(system, shared);
  const asRoot = (...command: string[]): string =>
    execFileSync("nsenter", [...enter, ...command], {
      env: { PATH, HOME: "/root", DEBIAN_FRONTEND: "noninteractive" },
      encoding: "utf8",
      stdio: ["ignore", "pipe", "pipe"],
      maxBuffer: 1 << 26,
    });
  const runtime = `/run/user/${MEMBER}`;
  asRoot("useradd", "--create-home", "--uid", String(MEMBER), "member");
  asRoot("install", "-d", "-o", "member", "-m", "700", runtime);
  asRoot("apt-get", "update");

  return {
    /** The same folder seen from here, and from within. */
    shared: { here: shared, within: SHARED },
    asRoot,
    write,
    /** All that an installation could leave behind. */
    files: () => asRoot("find", "/", "-xdev", "-path", SHARED, "-prune", "-o", "-print").split("\n"),
    has: (path: string) => existsSync(join(system, path)),
    read: (path: string) => readFileSync(join(system, path), "utf8"),
    /** Starts a program as the member would, in a session of their desktop. */
    start(command: readonly string[], env: Record<string, string>, log: number): ChildProcess {
      const member = ["setpriv", `--reuid=${MEMBER}`, `--regid=${MEMBER}`, "--clear-groups"];
      return spawnTied("nsenter", [...enter, ...member, "dbus-run-session", "--", ...command], {
        stdio: ["ignore", log, log],
        env: {
          PATH,
          HOME,
          USER: "member",
          LANG: "C.UTF-8",
          XDG_RUNTIME_DIR: runtime,
          ...env,
        },
      });
    },
    async dispose() {
      const ended = once(machine, "exit");
      machine.stdin?.end();
      await ended;
    },
  };
};
