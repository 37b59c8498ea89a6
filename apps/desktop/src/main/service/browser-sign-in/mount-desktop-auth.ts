import type { DesktopResult } from "@rurove/desktop-contract/result";
import type { BridgeHandlers } from "../../bridge/bridge-handlers";
import { DesktopHandlerError } from "../../bridge/desktop-error";
import type { DesktopAuth } from "./desktop-auth";

const unwrap = <Value>(result: DesktopResult<Value>): Value => {
  if (result.ok) return result.value;
  throw new DesktopHandlerError(result.error.code);
};

/** The part of the local session that a sign-in in the browser works around. */
export interface SupersededSession {
  supersede(): void;
  refresh(): Promise<unknown>;
}

/** Offers both browser flows to the page. Once disposed, the handlers stay and answer that they were cancelled. */
export const mountDesktopAuth = (bridge: BridgeHandlers, auth: DesktopAuth, session: SupersededSession) => {
  bridge.registerModule("signIn", {
    async beginSignIn({ provider, returnPath }, _event, ownerCurrent) {
      session.supersede();
      const result = await auth.beginSignIn(provider, returnPath, ownerCurrent);
      // Who is signed in is for the session to say; the result only tells how the attempt ended.
      await session.refresh();
      return unwrap(result);
    },
  });
  bridge.registerModule("connector", {
    beginConnector: async (input, _event, ownerCurrent) =>
      unwrap(await auth.beginConnector(input, ownerCurrent)),
  });
  bridge.setCapabilities({ signIn: "available", connector: "available" });

  return {
    dispose(): Promise<void> {
      bridge.setCapabilities({ signIn: "unavailable", connector: "unavailable" });
      return auth.dispose();
    },
  };
};
