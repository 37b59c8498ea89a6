import { type BusCall, connect } from "../system/bus";

export interface ServiceMethod extends Pick<BusCall, "path" | "interface" | "member"> {
  /** Of what it answers. */
  readonly signature: string;
  /** Several values as an array. */
  answer(...values: unknown[]): unknown;
}

/** Offers a service in place of the desktop's own, for tests. */
export const openService = async (name: string, methods: readonly ServiceMethod[]) => {
  const bus = await connect("session");
  for (const { path, interface: type, member, answer, signature } of methods)
    bus.setMethodCallHandler(path, type, member, [answer, signature]);
  await bus.requestName(name, 0);
  return {
    signal: ({ path, interface: type, member, signature, body }: Omit<BusCall, "destination">) =>
      bus.sendSignal(path, type, member, signature, body),
    close: () => void bus.close(),
  };
};
