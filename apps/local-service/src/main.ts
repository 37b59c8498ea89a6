import { parseArgs } from "node:util";
import { EXAMPLE_ACCOUNTS, EXAMPLE_PASSWORD } from "./example/accounts";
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
console.log(`\nSign in with the password ${EXAMPLE_PASSWORD} as`);
for (const { email, display_name, shows } of EXAMPLE_ACCOUNTS) {
  console.log(`  ${email.padEnd(34)} ${display_name}: ${shows}`);
}

for (const signal of ["SIGINT", "SIGTERM"] as const) {
  process.once(signal, () => void service.close().then(() => process.exit(0)));
}
