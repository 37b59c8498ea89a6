import { EventEmitter } from "node:events";
import { openBus } from "./bus";

/** Tells "suspend" and "resume", where the system announces them. */
export const createPowerMonitor = () => {
  const monitor = new EventEmitter();
  monitor.once("newListener", () => {
    openBus("system")
      .then((bus) =>
        bus.onSignal({ interface: "org.freedesktop.login1.Manager", member: "PrepareForSleep" }, ([before]) =>
          monitor.emit(before ? "suspend" : "resume"),
        ),
      )
      .catch(() => {});
  });
  return monitor;
};
