import {
  type ConnectorProvider,
  type DesktopConnectorInput,
  isDesktopConnectorReceipt,
} from "@rurove/desktop-contract/connectors";
import { type ErrorCode, isDesktopResult } from "@rurove/desktop-contract/result";
import { getDesktopBridge } from "../../desktop/bridge";
import { localeOfPath } from "../../lib/locales";
import { getAppLocation } from "../../navigation/hash-router";

/** Connects an account in the system browser; ends when the member has decided there. Null is success. */
export async function connectAccount(
  provider: ConnectorProvider,
  address: string,
): Promise<ErrorCode | null> {
  const bridge = getDesktopBridge();
  if (!bridge) return "bridge_incompatible";
  const returnPath = `/${localeOfPath(getAppLocation().pathname)}/meetings`;
  const input: DesktopConnectorInput = { provider, address, label: null, returnPath };
  try {
    const result = await bridge.beginConnector(input);
    if (!isDesktopResult(result, isDesktopConnectorReceipt)) return "internal_error";
    if (!result.ok) return result.error.code;
    return result.value.provider === provider ? null : "internal_error";
  } catch {
    return "transport_unavailable";
  }
}
