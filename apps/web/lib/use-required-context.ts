import { type Context, useContext } from "react";

/** What a component shares with all that stands in it. Whoever asks for it elsewhere is told where it belongs. */
export function useRequiredContext<Value>(context: Context<Value | null>, place: string): Value {
  const value = useContext(context);
  if (value === null) throw new Error(`Belongs into ${place}`);
  return value;
}
