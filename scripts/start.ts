import type { ChildProcess } from "node:child_process";
import { once } from "node:events";
import { existsSync, lstatSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { parseArgs } from "node:util";
import { signInHint } from "../apps/local-service/src/example/accounts";
import { type LocalService, startLocalService } from "../apps/local-service/src/start-local-service";
import { LOCALES } from "../packages/desktop-contract/src/paths";
import { takeInstanceLock } from "../packages/desktop-runtime/src/launch/instance-lock";
import { browserEnded } from "../packages/desktop-runtime/src/launch/previous-browser";
import { buildApplication, ROOT } from "../workbench/application/build";
import { launchApplication } from "../workbench/application/launch";
import { type Display, ensureDisplay } from "../workbench/setup/display";
import { ensureTools } from "../workbench/setup/tools";

const LAST_PORT = 65_535;

/** What was typed after `npm start --`. */
const readOptions = () => {
  const { values } = parseArgs({
    options: {
      fresh: { type: "boolean", default: false },
      locale: { type: "string", default: "ja" },
      port: { type: "string" },
    },
  });
  const locale = LOCALES.find((known) => known === values.locale);
  if (!locale) throw new Error(`RUROVE speaks ${LOCALES.join(", ")}, not ${values.locale}.`);
  const port = values.port === undefined ? null : Number(values.port);
  if (port !== null && !(Number.isInteger(port) && port > 0 && port <= LAST_PORT))
    throw new Error(`A port is a number from 1 to ${LAST_PORT}, not ${values.port}.`);
  return { ...values, locale, port };
};
type Options = ReturnType<typeof readOptions>;

/** Everything that a run leaves behind: the service's data and the application's profile. */
const runFolder = join(ROOT, ".run");
const profile = join(runFolder, "profile");

const USUAL_PORT = 4800;
/** How long the application may take to save and to end, or ask about unsaved work, before it is ended by force. */
const END_PATIENCE_MS = 10_000;
/** npm passes on a Ctrl-C that has reached us already. */
const ECHO_MS = 1000;

/** Brings the window of an earlier start forward; false when there is none. */
const showRunningApplication = async (): Promise<boolean> => {
  if (!lstatSync(join(profile, "instance.lock"), { throwIfNoEntry: false })) return false;
  const application = takeInstanceLock(profile);
  if (application.owned) {
    // One that was killed has left its lock behind.
    application.release();
    return false;
  }
  await application.notify({ argv: [], workingDirectory: process.cwd() });
  return true;
};

/** The service's address is part of everything that is stored, so a checkout keeps its port. */
const startService = async ({ fresh, port: wanted }: Options): Promise<LocalService> => {
  const start = (port: number) => startLocalService({ port, dataFolder: join(runFolder, "service"), fresh });
  const isTaken = (error: NodeJS.ErrnoException) => error.code === "EADDRINUSE";
  if (wanted)
    return start(wanted).catch((error) => {
      const reason = isTaken(error) ? "is taken" : error.code === "EACCES" && "is kept for the system";
      throw reason ? new Error(`Port ${wanted} ${reason}. Without --port a free one is found.`) : error;
    });

  const portFile = join(runFolder, "port");
  const usual = existsSync(portFile) ? Number(readFileSync(portFile, "utf8")) : USUAL_PORT;
  const service = await start(usual).catch((error) => {
    if (isTaken(error)) return start(0);
    throw error;
  });
  writeFileSync(portFile, new URL(service.origin).port);
  return service;
};

/** Passes every wish to end on to the application, which may first want to save, or to ask about unsaved work. */
const endWithUs = (application: ChildProcess, display: Display) => {
  let askedAt = 0;
  const end = () => {
    if (askedAt === 0) {
      askedAt = performance.now();
      application.kill();
      setTimeout(() => {
        // On a virtual display nobody can answer.
        if (display.virtual) application.kill("SIGKILL");
        else
          console.log("RUROVE asks about unsaved work in its window. Another Ctrl-C ends it all the same.");
      }, END_PATIENCE_MS);
    } else if (performance.now() - askedAt > ECHO_MS) application.kill("SIGKILL");
  };
  for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(signal, end);
  // A terminal that has been closed takes no more text.
  for (const output of [process.stdout, process.stderr]) output.on("error", () => {});
};

const main = async (): Promise<number> => {
  const options = readOptions();
  if (await showRunningApplication()) {
    console.log("RUROVE is already running from this folder; its window is in front now.");
    return 0;
  }
  if (!takeInstanceLock(runFolder).owned) {
    console.log("RUROVE is already being started from this folder.");
    return 0;
  }
  // It remembers the language, and unsaved work on meetings whose numbers the new example data has again.
  if (options.fresh) rmSync(profile, { recursive: true, force: true });
  ensureTools("browser");
  const display = await ensureDisplay();
  // First: a port that can't be had is said at once.
  const service = await startService(options);
  await buildApplication();

  console.log(`\nLocal service: ${service.origin}`);
  console.log(signInHint());
  console.log(
    "The service only pretends to understand speech: you read prepared sentences, not your own words.",
  );
  if (display.virtual) {
    console.log(
      `\nThere is no display here, so the window opens on a virtual one, ${display.name}. For a picture of it:`,
    );
    console.log(`  DISPLAY=${display.name} import -window root picture.png`);
  }

  const application = launchApplication({
    service: service.origin,
    profile,
    display: display.name,
    locale: options.locale,
  });
  endWithUs(application, display);
  const [code] = await once(application, "exit");
  // Ended by force, it has left its browser, its lock and the sockets of both.
  await browserEnded(join(profile, "browser"));
  takeInstanceLock(profile).release();
  await service.close();
  display.dispose();
  return code ?? 0;
};

main().then(process.exit, (error: Error) => {
  console.error(`\n${error.message}`);
  process.exit(1);
});
