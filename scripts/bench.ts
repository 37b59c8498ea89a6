import { prepareDesk } from "../e2e/desk";
import { signIn } from "../e2e/sign-in";
import { buildApplication } from "./application/build";
import { measureFirstPaint } from "./bench/first-paint";
import { measureMemory } from "./bench/memory";
import { measureRequestCost } from "./bench/request-cost";
import { ensureBrowser } from "./setup/browser";

const report = (title: string, ...values: string[]) =>
  console.log(`${title.padEnd(46)}${values.join("   ")}`);
const ms = (value: number) => `${value.toFixed(value < 10 ? 2 : 0)} ms`;

ensureBrowser();
buildApplication();
const desk = await prepareDesk();
try {
  const paint = await measureFirstPaint(`${desk.folder}/first-paint`, desk.display, desk.service);
  report("Start to first paint", ms(paint.application));
  report(
    "  bare browser window, static page",
    ms(paint.bare),
    `factor ${(paint.application / paint.bare).toFixed(2)}`,
  );

  const application = await desk.open();
  await signIn(application.page);
  const memory = measureMemory(application.process.pid ?? 0);
  report(
    "Memory, signed in",
    `shell ${memory.shell.toFixed(0)} MB`,
    `browser with page ${memory.pages.toFixed(0)} MB`,
  );

  const request = await measureRequestCost(application.page, desk.service);
  report("One request through the shell", ms(request.shell));
  report("  made directly", ms(request.direct));
  await application.quit();
} finally {
  await desk.dispose();
}
process.exit();
