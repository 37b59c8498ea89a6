import { spawn } from "node:child_process";
import { once } from "node:events";
import { expect, test, vi } from "vitest";
import { openService } from "../testing/open-service";
import { openBus } from "./bus";

test("whoever waits for an answer hears that the bus has gone", async () => {
  const options = ["--session", "--nofork", "--print-address"];
  const daemon = spawn("dbus-daemon", options, { stdio: ["ignore", "pipe", "ignore"] });
  const [address] = await once(daemon.stdout, "data");
  vi.stubEnv("DBUS_SESSION_BUS_ADDRESS", String(address).trim());
  const wait = { path: "/rurove", interface: "app.rurove.Test", member: "Wait" };
  // The bus goes while the service still thinks about its answer.
  const answer = () => {
    daemon.kill("SIGKILL");
    return new Promise(() => {});
  };
  await openService("app.rurove.Test", [{ ...wait, signature: "", answer }]);
  const bus = await openBus("session");
  const call = () => bus.call({ ...wait, destination: "app.rurove.Test" });
  await expect(call()).rejects.toThrow();
  await expect(call()).rejects.toThrow();
  await expect(openBus("session")).rejects.toThrow();
});
