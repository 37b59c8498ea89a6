import { parseArgs } from "node:util";
import { signInHint } from "./example/accounts";
import { startLocalService } from "./start-local-service";

const { values } = parseArgs({
  options: {
    port: { type: "string", default: "4140" },
    data: { type: "string", default: ".run/local-service" },
    fresh: { type: "boolean", default: false },
  },
});

const service = await startLocalService({
  port: Number(values.port),
  dataFolder: values.data,
  fresh: values.fresh,
});

// Starters wait for this line and read the address from it.
console.log(`Local service: ${service.origin}`);
console.log(`\n${signInHint()}`);

for (const signal of ["SIGINT", "SIGTERM"] as const) {
  process.once(signal, () => void service.close().then(() => process.exit(0)));
}
