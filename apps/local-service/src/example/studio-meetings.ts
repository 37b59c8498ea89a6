import type { Service } from "../service";
import { ENGLISH_SCRIPT } from "../speech/speech-script";
import { exampleUserId, LARKFIELD } from "./accounts";
import { addExampleMeeting, type ExampleItem, type ExampleMeeting } from "./example-meeting";
import { FOLDERS } from "./folders";
import { exampleTimes } from "./times";

const CHECK_IN_ITEMS: ExampleItem[] = [
  { type: "decision", title: "Review the homepage on Thursday", person: "Emma", lines: [4] },
  { type: "decision", title: "Go live on the twentieth", person: "Emma", lines: [8] },
  { type: "task", title: "Fix the contact form", person: "Tom", due: "tomorrow", lines: [6, 7] },
  { type: "open_question", title: "Two photos missing", to: "the client", lines: [3] },
  { type: "risk", title: "Enquiries lost at the old address", person: "Emma", lines: [5] },
];

/** The English organisation. */
export function seedStudioMeetings(service: Service): void {
  const { ago, on } = exampleTimes("Europe/London");
  const emma = exampleUserId("emma.clarke");
  const tom = exampleUserId("tom.reed");
  const lines = ENGLISH_SCRIPT.map(({ speaker, text, at }) => ({ speaker, text, at }));
  const add = (meeting: Omit<ExampleMeeting, "org_id" | "project_id">) =>
    addExampleMeeting(service, {
      org_id: LARKFIELD,
      project_id: FOLDERS.relaunch,
      speakers: ["Emma Clarke", "Tom Reed"],
      ...meeting,
    });

  add({
    number: 41,
    title: "Relaunch weekly check-in",
    created_by: emma,
    created_at: on(1, "10:00"),
    minutes: 32,
    lines,
    versions: [{ status: "approved", items: CHECK_IN_ITEMS }],
  });
  add({
    number: 42,
    title: "Homepage copy review",
    created_by: tom,
    created_at: ago(120),
    minutes: 25,
    lines: lines.slice(0, 4),
    versions: [{ status: "draft", items: CHECK_IN_ITEMS.slice(0, 1) }],
  });
  add({
    number: 43,
    title: "Support handover",
    created_by: tom,
    created_at: on(2, "14:00"),
    minutes: 18,
    lines: lines.slice(0, 4),
  });
  add({
    number: 44,
    title: "Print shop interview",
    source: "upload_audio",
    created_by: emma,
    created_at: on(3, "11:30"),
    minutes: 21,
    lines: lines.slice(0, 4),
  });
  add({
    number: 45,
    title: "Photo day planning",
    status: "failed",
    created_by: emma,
    created_at: on(5, "09:15"),
    minutes: 40,
    lines: lines.slice(0, 4),
  });
}
