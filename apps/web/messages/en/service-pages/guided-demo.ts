import type { Translated } from "../../catalog";
import type * as ja from "../../ja/service-pages/guided-demo";

export const helpDemo = {
  contextExample: "Regular meeting with Minato Instruments about starting production of the FX-2 flow meter.",
  guide: {
    bridge: "That is the end of demo {n}. Click “{next}” to go on to the next one.",
    follow: {
      "1": "Everything decided in meetings comes together here. Click “{task}” to see only the tasks.",
      "2": "Click “{save}” on an item you want to follow up on.",
      "3": "The item is now in “{myList}”. Open it.",
      "4": "Set your own due date with “{setDue}”.",
      "5": "Choose “{today}”.",
      "6": "“{memo}” is for notes that only you see.",
      "7": "When it’s finished, click “{markDone}”.",
      "8": "Finished items are under “{done}”.",
      "9": "Clicked by mistake? “{undo}” takes it back.",
      "10": "You can open the minutes from any item.",
      "11": "Now nothing that was decided gets lost.",
    },
    folders: {
      "1": "A folder keeps meetings together and shares them. Click “{create}”.",
      "2": "Enter a name and click “{submit}”.",
      "3": "The folder is ready. Open “{members}”.",
      "4": "Choose who should see it and click “{add}”.",
      "5": "They can now read all minutes in this folder.",
      "6": "Go back to “{meetings}”.",
      "7": "In the menu of a meeting you want to share, choose “{moveTo}”.",
      "8": "Choose the folder and click “{move}”.",
      "9": "All members can now see this meeting.",
    },
  },
  parts: {
    minutes: "Create minutes",
    follow: "Follow up on decisions",
    folders: "Share through folders",
  },
  partDone: "Done",
  invite: {
    meta: "About 1 minute · Made-up data. Nothing is saved.",
    follow: {
      title: "Try following up on decisions",
      body: "Save an item to “{myList}” and give it a due date and a memo.",
      start: "Start demo",
    },
    folders: {
      title: "Try sharing through a folder",
      body: "Make a folder and share a meeting with its members.",
      start: "Start demo",
    },
  },
  bridge: {
    done: "Demo {n} / {total} done",
    next: "Next demo",
    meta: "About 1 minute",
    continue: "Continue",
    stop: "Stop here",
    minutes: {
      title: "Next: follow up on decisions",
      body: "See how items from the minutes are tracked in “{myList}”.",
    },
    follow: {
      title: "Next: share through folders",
      body: "See how meetings are shared with members.",
    },
  },
  data: {
    team: "Sales",
    meetings: {
      sales: "Weekly sales meeting",
      trial: "FX-2 trial review",
    },
    items: {
      proposal: {
        title: "Send the proposal",
        owner: "Sato",
        due: "Friday",
      },
      trial: {
        title: "Build two more trial units",
      },
    },
    saved: {
      contract: {
        title: "Check the contract",
        memo: "Ask legal about article 3",
      },
      forms: {
        title: "Collect the forms",
      },
    },
    memo: "Check the estimate first",
    folder: "FX-2 development",
    owner: "Yui Takahashi",
    member: "Ryo Nakamura",
  },
} as const satisfies Translated<typeof ja.helpDemo>;
