import { once } from "node:events";
import { join } from "node:path";
import { parseArgs } from "node:util";
import { signInHint } from "../apps/local-service/src/example/accounts";
import { startLocalService } from "../apps/local-service/src/start-local-service";
import { buildApplication, ROOT } from "./application/build";
import { launchApplication } from "./application/launch";
import { ensureBrowser } from "./setup/browser";
import { ensureDisplay } from "./setup/display";

const { values } = parseArgs({
  options: {
    fresh: { type: "boolean", default: false },
    locale: { type: "string", default: "ja" },
    port: { type: "string", default: "4800" },
  },
});

/** Everything that a run leaves behind: the service's data and the application's profile. */
const runFolder = join(ROOT, ".run");

const main = async () => {
  ensureBrowser();
  const display = await ensureDisplay();
  buildApplication();
  const service = await startLocalService({
    port: Number(values.port),
    dataFolder: join(runFolder, "service"),
    fresh: values.fresh,
  });

  console.log(`\nLocal service: ${service.origin}`);
  console.log(signInHint());
  if (display.virtual) {
    console.log(
      `\nThere is no display here, so the window opens on a virtual one, ${display.name}. For a picture of it:`,
    );
    console.log(`  DISPLAY=${display.name} import -window root picture.png`);
  }

  const application = launchApplication({
    service: service.origin,
    profile: join(runFolder, "profile"),
    display: display.name,
    locale: values.locale as "ja" | "en" | "vi",
  });
  for (const signal of ["SIGINT", "SIGTERM"] as const) process.once(signal, () => application.kill());
  const [code] = await once(application, "exit");
  await service.close();
  display.dispose();
  process.exit(code ?? 0);
};

main().catch((error: Error) => {
  console.error(`\n${error.message}`);
  process.exit(1);
});
