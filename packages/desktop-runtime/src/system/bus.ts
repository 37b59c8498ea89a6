import { createClient, type MessageBus, Variant } from "dbus-native";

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

/** A value for a place that takes any type (`v`), with the type that it shall have there. */
export const typed = (signature: string, value: unknown): unknown => new Variant(signature, value);

const ADDRESSES = {
  session: () => process.env.DBUS_SESSION_BUS_ADDRESS,
  system: () => process.env.DBUS_SYSTEM_BUS_ADDRESS || "unix:path=/var/run/dbus/system_bus_socket",
};

export const connect = (kind: "session" | "system"): Promise<MessageBus> =>
  new Promise((resolve, reject) => {
    const busAddress = ADDRESSES[kind]();
    if (!busAddress) throw new Error(`There is no ${kind} bus`);
    const bus = createClient({ busAddress });
    bus.connection.once("connect", () => resolve(bus));
    bus.connection.once("close", () => reject(new Error(`The ${kind} bus hung up`)));
    // Must stay for as long as the connection: an error that nobody hears ends the process.
    bus.connection.on("error", reject);
  });

/** The desktop's services; rejects where there is no bus, as in a container. */
export const openBus = async (kind: "session" | "system"): Promise<Bus> => {
  const bus = await connect(kind);
  return {
    call: (call) =>
      new Promise((resolve, reject) => {
        // A service may have to ask the member first. How long that may take is for the caller to say.
        const options = { timeout: 0 };
        bus.invoke({ ...call }, options, (error, ...values) => (error ? reject(error) : resolve(values)));
      }),
    async onSignal({ interface: name, member }, listener) {
      bus.connection.on("message", (message) => {
        if (message.interface === name && message.member === member) listener(message.body ?? []);
      });
      await bus.addMatch(`type='signal',interface='${name}',member='${member}'`);
    },
    close: () => void bus.close(),
  };
};
