import type { LocalApi } from "@rurove/desktop-contract/local-api";
import type { Page } from "playwright-core";
import { EXAMPLE_PASSWORD } from "../../apps/local-service/src/example/accounts";
import { MAIN_ACCOUNT } from "../../workbench/application/sign-in";

const REQUESTS = 200;
const PATH = "/api/v1/projects";

const throughShell = (page: Page) =>
  page.evaluate(
    async ([path, requests]) => {
      const api = (window as unknown as { ruroveLocalApi: LocalApi }).ruroveLocalApi;
      const session = await api.getSession();
      if (!session.ok) throw new Error(session.code);
      const started = performance.now();
      for (let count = 0; count < requests; count += 1) {
        const id = crypto.randomUUID().replaceAll("-", "");
        const { epoch } = session.value;
        const request = { version: 1, id, epoch, method: "GET", path, headers: {}, body: null } as const;
        const answer = await api.request(request);
        if (!answer.ok || answer.value.status !== 200) throw new Error("The request failed.");
      }
      return (performance.now() - started) / requests;
    },
    [PATH, REQUESTS] as const,
  );

const directly = async (service: string) => {
  const login = await fetch(`${service}/api/v1/auth/login`, {
    method: "POST",
    headers: { "content-type": "application/json" },
    body: JSON.stringify({ email: MAIN_ACCOUNT, password: EXAMPLE_PASSWORD }),
  });
  const cookie = login.headers.get("set-cookie")?.split(";")[0] ?? "";
  const started = performance.now();
  for (let count = 0; count < REQUESTS; count += 1) {
    const answer = await fetch(service + PATH, { headers: { cookie } });
    await answer.arrayBuffer();
    if (answer.status !== 200) throw new Error("The request failed.");
  }
  return (performance.now() - started) / REQUESTS;
};

/** Milliseconds of one small request, one after the other. */
export const measureRequestCost = async (page: Page, service: string) => ({
  shell: await throughShell(page),
  direct: await directly(service),
});
