import type { ApiClient } from "../create-client";

/**
 * A desktop flow lets the member sign in, or authorise an outside account, in the system browser. The browser
 * hands nothing back: whoever holds the code verifier asks the service until the flow has connected.
 */
export interface DesktopAuthFlowInput {
  code_challenge: string;
  code_challenge_method: "S256";
  locale: string;
  return_path: string;
  purpose:
    | { kind: "sign-in" }
    | { kind: "connector"; provider: string; address: string; label: string | null };
}

export interface DesktopAuthFlow {
  flow_id: string;
  verification_url: string;
  expires_at: string;
  poll_interval_seconds: number;
}

export type DesktopAuthExchange =
  { status: "pending"; retry_after_seconds: number } | { status: "connected" };

export const DESKTOP_AUTH_FLOWS_PATH = "/api/v1/auth/desktop/flows";

const flowPath = (flowId: string) => `${DESKTOP_AUTH_FLOWS_PATH}/${encodeURIComponent(flowId)}`;

export const startDesktopAuthFlow = (client: ApiClient, input: DesktopAuthFlowInput) =>
  client.post<DesktopAuthFlow>(DESKTOP_AUTH_FLOWS_PATH, input);

export const exchangeDesktopAuthFlow = (client: ApiClient, flowId: string, codeVerifier: string) =>
  client.post<DesktopAuthExchange>(`${flowPath(flowId)}/exchange`, { code_verifier: codeVerifier });

export const cancelDesktopAuthFlow = async (
  client: ApiClient,
  flowId: string,
  codeVerifier: string,
): Promise<void> => {
  await client.delete(flowPath(flowId), { code_verifier: codeVerifier });
};
