import type { PowerMonitor, WebContents } from "electron";
import type { EventPublisher } from "../bridge/event-publisher";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";

export interface PowerEventsOptions {
  readonly power: Pick<PowerMonitor, "on" | "off">;
  readonly contents: WebContents;
  readonly registry: TrustedWindowRegistry;
  readonly events: EventPublisher;
}

/** Tells the page when the computer goes to sleep and wakes. Numbered, so that a late event is known as one. */
export const relayPowerEvents = ({ power, contents, registry, events }: PowerEventsOptions): (() => void) => {
  let sequence = 0;
  const publish = (kind: "suspend" | "resume") => (): void => {
    sequence += 1;
    events.publish(contents, "onPowerEvent", { kind, sequence }, registry.generationOf(contents.id));
  };
  const suspended = publish("suspend");
  const resumed = publish("resume");
  power.on("suspend", suspended);
  power.on("resume", resumed);
  return () => {
    power.off("suspend", suspended);
    power.off("resume", resumed);
  };
};
