import { readdirSync, readFileSync } from "node:fs";
import { dirname, join, relative, sep } from "node:path";
import { fileURLToPath } from "node:url";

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
  "languages",
  "meeting-actions",
  "transcript",
  "minutes",
  "transcribing",
];
const FROM_THE_FRAME = ["settings", "help", "search", "feedback"];
const SCREENS = [
  ...FROM_THE_FRAME,
  "sign-in",
  "meetings",
  "recording",
  "review",
  "sharing",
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

const WEB = join(dirname(fileURLToPath(import.meta.url)), "../apps/web");
const ROOMS = readdirSync(WEB, { withFileTypes: true })
  .filter((entry) => entry.isDirectory() && entry.name !== "node_modules")
  .map(({ name }) => name);
const roomOf = (path: string): string => relative(WEB, path).split(sep, 1)[0] as string;

const findings = ROOMS.flatMap((room) => {
  if (![...GROUND, ...SCREENS, "frame", "start"].includes(room))
    return [`apps/web/${room} has no place in scripts/check-rooms.ts yet.`];
  const files = readdirSync(join(WEB, room), { recursive: true, encoding: "utf8" });
  return files
    .filter((name) => /\.tsx?$/.test(name))
    .flatMap((name) => {
      const file = join(WEB, room, name);
      return [...readFileSync(file, "utf8").matchAll(/(?:from|import\() ?"(\.\.\/[^"]+)"/g)]
        .map(([, target]) => roomOf(join(dirname(file), target as string)))
        .filter((other) => other !== room && !mayUse(room, other))
        .map((other) => `apps/web/${room}/${name} uses ${other}/, which ${room}/ may not.`);
    });
});

for (const finding of findings) console.error(finding);
process.exitCode = findings.length ? 1 : 0;
