import type { TrackerConfig } from "@rurove/api-client/resources/external-actions";
import { screen } from "@testing-library/react";
import { type ComponentProps, useState } from "react";
import { expect, test } from "vitest";
import { createTranslator } from "../../../messages/create-translator";
import { registerApiClient } from "../../../service/registry";
import { renderKit } from "../../../ui/testing/render-kit";
import { IssueTrackerContext } from "../issue-tracker-context";
import { newItemDraft } from "../model/item-draft";
import { IssueFieldsEditor } from "./issue-fields-editor";

const t = createTranslator("ja", "connectors.execution");
const kind = "backlog";

const tracker = {
  account: { binding_id: "b", provider: kind },
  project: "WEB",
  options: { priorities: [{ value: "3", label: "中" }], assignees: [{ value: "u1", label: "佐藤" }] },
  earlier: [],
  isLocked: false,
} as unknown as ComponentProps<typeof IssueTrackerContext>["value"];

/** What is sent after the member has done something in the fields */
let sent: TrackerConfig;

function Editor({ config }: { config: TrackerConfig }) {
  const [draft, setDraft] = useState(newItemDraft(config, true));
  sent = draft.config;
  return (
    <IssueTrackerContext value={tracker}>
      <IssueFieldsEditor
        item={{ needs_reconciliation: false } as ComponentProps<typeof IssueFieldsEditor>["item"]}
        draft={draft}
        missing={[]}
        isMixed={false}
        isExplained={false}
        onDraft={(change) => setDraft({ ...draft, ...change })}
      />
    </IssueTrackerContext>
  );
}

const open = (config: TrackerConfig) => {
  registerApiClient({ get: async () => ({ issues: [] }) } as never);
  return renderKit(<Editor config={config} />);
};
const field = (name: string) => screen.getByRole("combobox", { name });

test("a name that is nobody's changes nothing, an empty field means nobody", async () => {
  const { user } = open({ assignee_id: "u1" });
  const assignee = field(t("assignee"));
  await user.clear(assignee);
  await user.type(assignee, "だれか");
  await user.tab();
  expect([(assignee as HTMLInputElement).value, sent]).toEqual(["佐藤", { assignee_id: "u1" }]);
  await user.clear(assignee);
  await user.tab();
  expect(sent).toEqual({});
});

test("settings that can't be seen or are no longer offered go out as they were", async () => {
  const { user } = open({ milestone_id: ["7"], priority_id: "old", parent_issue_key: "WEB-1" });
  expect(field(t("priority")).textContent).toContain(t("currentChoice"));
  const parent = field(t("parentIssue", { kind }));
  await user.clear(parent);
  expect(sent).toEqual({ milestone_id: ["7"], priority_id: "old" });
  await user.type(parent, " WEB-12 ");
  await user.tab();
  expect(sent).toEqual({ milestone_id: ["7"], priority_id: "old", parent_issue_key: "WEB-12" });
});
