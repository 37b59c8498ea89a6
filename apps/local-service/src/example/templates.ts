import { layoutContent } from "../drafting/template-layout";
import { PRESET_OUTLINES } from "../rules/templates/preset-outlines";
import type { Service } from "../service";
import { DAY, fromNow } from "../store/clock";
import { exampleId } from "../store/ids";
import type { Preset } from "../store/records/templates";
import { exampleMemberId, KOMOREBI } from "./accounts";

const EXHIBITION_REPORT = layoutContent({
  version: 2,
  title: "展示会レポート",
  metadata: [
    { label: "開催日時", kind: "date_time" },
    { label: "会議名", kind: "meeting_name" },
    { label: "参加者", kind: "participants" },
  ],
  sections: [
    { title: "来場者の声", blocks: [{ kind: "table", columns: ["会社", "関心", "次の対応"] }] },
    { title: "気づき", blocks: [{ kind: "bullets" }] },
  ],
});

/** Makes minutes in sections and tables; the last of the member's own. */
export const EXHIBITION_TEMPLATE = exampleId("template", 7);

/** The weekly outline without the lines that are the same every week. */
const SHORT_WEEKLY = PRESET_OUTLINES.recurring_progress.replace(
  /^- (?:開催場所|欠席者|計画との差)：.*\n/gm,
  "",
);

/** Newest first. */
const OWN: [string, Preset, string?][] = [
  ["週次定例（短め）", "recurring_progress", SHORT_WEEKLY],
  ["商談メモ", "sales_meeting"],
  ["1on1", "standard"],
  ["障害のふりかえり", "standard"],
  ["採用面談", "standard"],
  ["現場巡回", "standard"],
  ["展示会レポート", "standard", EXHIBITION_REPORT],
];

/** What the minutes of the Japanese organisation look like by default. */
const ORGANISATION_TEMPLATE = exampleId("template", 8);

export function seedTemplates({ store }: Service): void {
  const member_id = exampleMemberId(KOMOREBI, "misaki.sato");
  const add = (
    id: string,
    owner: string | null,
    name: string,
    preset: Preset,
    content: string,
    daysOld: number,
  ) =>
    store.templates.put({
      id,
      member_id: owner,
      org_id: KOMOREBI,
      name,
      preset,
      content,
      writing_guidance: null,
      updated_at: fromNow(-daysOld * DAY),
    });

  OWN.forEach(([name, preset, content], index) => {
    add(
      exampleId("template", index + 1),
      member_id,
      name,
      preset,
      content ?? PRESET_OUTLINES[preset],
      2 + index * 9,
    );
  });
  add(ORGANISATION_TEMPLATE, null, "こもれび標準議事録", "standard", PRESET_OUTLINES.standard, 120);
  Object.assign(store.organisations.get(KOMOREBI) ?? {}, {
    default_template: { personal_template_id: ORGANISATION_TEMPLATE },
  });

  const member = store.members.get(member_id);
  if (member) {
    member.favourite_templates = [
      { personal_template_id: exampleId("template", 1) },
      { preset: "recurring_progress" },
    ];
  }
}
