import { type ConnectorProvider, DESTINATIONS, TRACKERS } from "@rurove/desktop-contract/connectors";
import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";
import { SUPPORT_MAILTO } from "@rurove/desktop-contract/support";
import { expect, test } from "vitest";
import { JAPANESE_COMPANY } from "../../../../local-service/src/outside/company-data/japanese-company";
import { DESTINATION_SERVICES } from "../../../../local-service/src/outside/destinations";
import { issueUrl } from "../../../../local-service/src/outside/trackers";
import { testConfig } from "../../testing/test-config";
import { classifyNavigation, externalTargetUrl } from "./page-addresses";

const A = testConfig.appOrigin;
const ID = "0d000000-0000-4000-8000-000000000001";

test.each([
  [SUPPORT_MAILTO, "external"],
  ["mailto:someone@example.com", "deny"],
  [`${A}/ja/help/getting-started#first-steps`, "external"],
  [`${A}/ja/help/getting-started?x=1`, "deny"],
  [`${A}/ja/help#First`, "deny"],
  ["https://other.example/ja/help", "deny"],
  [`${A}/ja/org-admin/members`, "admin"],
  [`${A}/ja/org-admin/members#x`, "deny"],
  [`${A}/ja/meetings`, "member"],
  [`${A}/ja/sessions?project=${ID}`, "member"],
  [`${A}/ja/sessions?project=${ID}&x=1`, "deny"],
  [`${A}/ja/invite/abc123`, "invitation"],
  [`${A}/ja/invite/sso?error=invite_sso_unavailable`, "invitation"],
  [`${A}/ja/login?error=oauth_cancelled`, "member"],
  [`${A}/ja/login?next=/ja/meetings`, "member"],
  [`${A}/ja/login?next=https://evil.example`, "deny"],
  [`${A}/ja/login?next=/ja/meetings&next=/ja/items`, "deny"],
  [`${A}/ja/select-organization?error=oauth_cancelled`, "deny"],
  [`${A}/s/${"a".repeat(22)}#token=abc`, "member"],
  [`${A}/s/${"a".repeat(22)}?x=1`, "deny"],
  [`${A}/ja/help/a b`, "deny"],
  [`${A}\\@evil.example/ja/help`, "deny"],
  [`${A}/ja/x/../help`, "deny"],
  [`${A}/ja%2fhelp`, "deny"],
  [`${A.replace("//", "//user@")}/ja/help`, "deny"],
  ["javascript:alert(1)", "deny"],
])("%s: %s", (url, kind) => expect(classifyNavigation(url, testConfig)).toBe(kind));

test.each([
  `${A}/en/forgot-password`,
  "https://komorebi.backlog.com/view/KMR-12",
  "https://komorebi.atlassian.net/browse/KMR-1",
  "https://komorebi.slack.com/archives/C0ABC/p1700000000000000",
  `https://www.notion.so/${"0".repeat(32)}`,
  "https://www.dropbox.com/home/%E8%AD%B0%E4%BA%8B%E9%8C%B2/2024?preview=a.docx",
  "https://drive.google.com/file/d/a_b-1/view?usp=drivesdk",
  "https://docs.google.com/document/d/a/edit?usp=drivesdk&ouid=1&rtpof=true&sd=true",
  "https://crm.zoho.com/crm/org123/tab/Contacts/456",
])("opens %s", (url) => expect(externalTargetUrl({ purpose: "external-link", url }, testConfig)).toBe(url));

const { places, projects, sites, slackTeam } = JAPANESE_COMPANY;
const addressOf = (provider: ConnectorProvider) => sites[provider][0] ?? CONNECTOR_HOSTS[provider][0];
const issues = TRACKERS.flatMap((tracker) =>
  projects.map(({ value }) => [tracker, issueUrl(tracker, addressOf(tracker), `${value}-1`)] as const),
);
const files = DESTINATIONS.flatMap((destination) => {
  const { formats, url } = DESTINATION_SERVICES[destination];
  const sent = { id: ID, address: addressOf(destination), slackTeam, file_name: "議事録 (1).docx" };
  return places[destination].flatMap((target) =>
    [null, ...formats].map((format) => [destination, url({ ...sent, target, format })] as const),
  );
});
test.each([...issues, ...files])("opens what was sent to %s: %s", (_provider, url) =>
  expect(externalTargetUrl({ purpose: "external-link", url }, testConfig)).toBe(url),
);

test.each([
  "https://example.com/",
  "https://KOMOREBI.slack.com/archives/C0ABC/p1700000000000000",
  "https://komorebi.slack.com.evil.example/archives/C0ABC/p1700000000000000",
  "https://evilxslack.com/archives/C0ABC/p1700000000000000",
  "https://-a.backlog.com/view/KMR-12",
  "https://a.backlog.com/view/KMR-012",
  "https://komorebi.atlassian.net/browse/KMR-1?x=1",
  "https://komorebi.atlassian.net:443/browse/KMR-1",
  "http://www.notion.so/00000000000000000000000000000000",
])("does not open %s", (url) =>
  expect(externalTargetUrl({ purpose: "external-link", url }, testConfig)).toBeNull(),
);

test("other purposes open what they name", () => {
  const open = (target: Parameters<typeof externalTargetUrl>[0]) => externalTargetUrl(target, testConfig);
  expect(open({ purpose: "help", url: `${A}/ja/help` })).toBe(`${A}/ja/help`);
  expect(open({ purpose: "help", url: "https://other.example/ja/help" })).toBeNull();
  expect(open({ purpose: "support", url: `${A}/ja/help` })).toBeNull();
  const ids = { sessionId: ID, bindingId: ID.replace("0d", "1a"), pickId: ID.replace("0d", "2b") };
  expect(open({ purpose: "drive-folder", locale: "vi", ...ids })).toBe(
    `${A}/vi/desktop/drive-folder?session=${ids.sessionId}&binding=${ids.bindingId}&pick=${ids.pickId}`,
  );
});
