import { Message, type MessageBus, sessionBus, systemBus } from "dbus-next";

export interface BusCall {
  readonly destination: string;
  readonly path: string;
  readonly interface: string;
  readonly member: string;
  readonly signature?: string;
  readonly body?: unknown[];
}

export interface Bus {
  /** The values of the answer. */
  call(call: BusCall): Promise<unknown[]>;
  onSignal(
    signal: Pick<BusCall, "interface" | "member">,
    listener: (values: unknown[]) => void,
  ): Promise<void>;
  close(): void;
}

const connect = (kind: "session" | "system"): Promise<MessageBus> =>
  new Promise((resolve, reject) => {
    if (kind === "session" && !process.env.DBUS_SESSION_BUS_ADDRESS)
      throw new Error("There is no session bus");
    const bus = kind === "session" ? sessionBus() : systemBus();
    bus.once("connect", () => resolve(bus));
    // Must stay for as long as the connection: an error that nobody hears ends the process.
    bus.on("error", reject);
  });

/** The desktop's services; rejects where there is no bus, as in a container. */
export const openBus = async (kind: "session" | "system"): Promise<Bus> => {
  const bus = await connect(kind);
  return {
    call: async (call) => (await bus.call(new Message(call)))?.body ?? [],
    async onSignal({ interface: name, member }, listener) {
      bus.on("message", (message) => {
        if (message.interface === name && message.member === member) listener(message.body);
      });
      await bus.call(
        new Message({
          destination: "org.freedesktop.DBus",
          path: "/org/freedesktop/DBus",
          interface: "org.freedesktop.DBus",
          member: "AddMatch",
          signature: "s",
          body: [`type='signal',interface='${name}',member='${member}'`],
        }),
      );
    },
    close: () => bus.disconnect(),
  };
};
