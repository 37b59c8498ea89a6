import { readdirSync, readFileSync } from "node:fs";
import { basename, dirname, join, relative, sep } from "node:path";
import { fileURLToPath } from "node:url";

/** What the parts of the checkout may use of each other; their tests may use more. */
const PARTS: Readonly<Record<string, readonly string[]>> = {
  "packages/desktop-contract": [],
  "packages/api-client": ["desktop-contract"],
  "packages/desktop-runtime": [],
  "apps/local-service": ["desktop-contract", "api-client"],
  "apps/web": ["desktop-contract", "api-client"],
  "mini-page": ["desktop-contract", "web"],
  "guest-page": ["api-client", "web"],
  // The shell's own pages look like the application. Its build puts the runtime beside it, its package asks for a browser.
  "apps/desktop": [
    "desktop-contract",
    "api-client",
    "web/brand",
    "web/theme",
    "web/messages/shell-texts.ts",
    "web/help-articles/build",
    "desktop-runtime/build-runtime",
    "desktop-runtime/launch/oldest-browser",
  ],
};

/**
 * Which folder of the pages may use which. The ground is in order: a room uses those before it. A screen uses the
 * ground and never another screen; what two of them need moves down.
 */
const GROUND = [
  "lib",
  "icons",
  "theme",
  "brand",
  "messages",
  "desktop",
  "navigation",
  "service",
  "ui",
  "help-articles",
  "kept-here",
  "saving",
  "awaited",
  "languages",
  "folder-choice",
  "connectors",
  "saved-items",
  "sharing",
  "meeting-actions",
  "transcript",
  "assistant",
  "document",
  "templates",
  "glossary",
  "minutes",
  "delivery",
  "transcribing",
  "recording-engine",
  "recording-parts",
];
const FROM_THE_FRAME = ["settings", "help", "search", "feedback", "tour"];
const SCREENS = [
  ...FROM_THE_FRAME,
  "sign-in",
  "meetings",
  "recording",
  "meeting-bot",
  "meeting-import",
  "review",
  "shared-page",
  "items",
  "folders",
  "kit-page",
];

const mayUse = (room: string, other: string): boolean => {
  if (room === "start") return true;
  // The kit page shows what screens are made of while they are built.
  if (room === "kit-page") return [...GROUND, ...SCREENS].includes(other);
  if (room === "frame") return [...GROUND, ...FROM_THE_FRAME].includes(other);
  if (SCREENS.includes(room)) return GROUND.includes(other);
  return GROUND.includes(other) && GROUND.indexOf(other) < GROUND.indexOf(room);
};

const ROOT = join(dirname(fileURLToPath(import.meta.url)), "..");

/** From the part's name on, as packages name each other: "web/ui/index". */
const placeOf = (path: string): string =>
  relative(ROOT, path)
    .split(sep)
    .join("/")
    .replace(/^(apps|packages)\//, "");

/** The places in this checkout that a file imports. */
const usedBy = (file: string): string[] =>
  [...readFileSync(file, "utf8").matchAll(/\b(?:from|import)\s*\(?\s*"(\.|@rurove\/)([^"]*)"/g)]
    .map(([, start, rest]) => (start === "." ? placeOf(join(dirname(file), `.${rest}`)) : (rest as string)))
    .filter((place) => !place.endsWith(".json"));

const roomOf = (place: string): string => place.split("/")[1] as string;
const isForTests = (place: string): boolean => /\.test\.|\/testing[/.]/.test(place);

const findings = Object.entries(PARTS).flatMap(([folder, others]) => {
  const part = basename(folder);
  const isAllowed = (from: string, to: string): boolean => {
    if (!to.startsWith(`${part}/`))
      return isForTests(from) || others.some((other) => `${to}/`.startsWith(`${other}/`));
    return part !== "web" || roomOf(from) === roomOf(to) || mayUse(roomOf(from), roomOf(to));
  };
  return readdirSync(join(ROOT, folder), { recursive: true, encoding: "utf8" })
    .filter((name) => /\.tsx?$/.test(name) && !name.includes("node_modules"))
    .flatMap((name) => {
      const file = join(ROOT, folder, name);
      return usedBy(file)
        .filter((place) => !isAllowed(placeOf(file), place))
        .map((place) => `${folder}/${name} may not use ${place}.`);
    });
});

const WEB = join(ROOT, "apps/web");
for (const { name } of readdirSync(WEB, { withFileTypes: true }).filter((entry) => entry.isDirectory()))
  if (![...GROUND, ...SCREENS, "frame", "start", "node_modules"].includes(name))
    findings.push(`apps/web/${name} has no place in scripts/check-rooms.ts yet.`);

for (const finding of findings) console.error(finding);
process.exitCode = findings.length ? 1 : 0;
