import type { ApiFetch } from "@rurove/api-client/create-client";
import { EXAMPLE_PASSWORD } from "../../apps/local-service/src/example/accounts";
import { MAIN_ACCOUNT } from "../../workbench/application/sign-in";

/** Asks the service directly, as the main account. */
export const signedInFetch = async (service: string): Promise<ApiFetch> => {
  const login = await fetch(`${service}/api/v1/auth/login`, {
    method: "POST",
    headers: { "content-type": "application/json" },
    body: JSON.stringify({ email: MAIN_ACCOUNT, password: EXAMPLE_PASSWORD }),
  });
  const cookie = login.headers.get("set-cookie")?.split(";")[0] ?? "";
  return (url, { headers, ...init }) =>
    fetch(url, { ...init, headers: { ...Object.fromEntries(new Headers(headers)), cookie } });
};
