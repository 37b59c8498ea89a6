import type { Translated } from "../catalog";
import type { tourMessagesJa } from "../ja/tour";

export const tourMessagesEn = {
  inviteLabel: "New here?",
  inviteTitle: "See the three main menus and {myList}",
  inviteTitlePhone: "Explore the four tabs and {record}",
  inviteBody: "See where to record or import, find approved items, review saved items and organize folders.",
  start: "Start tour",
  notNow: "Not now",
  progress: "{step} / {count}",
  back: "Back",
  next: "Next",
  skip: "Skip",
  done: "Done",
  meetings: "Use the highlighted buttons to record or import, then reopen past meetings from the list below.",
  meetingsPhone:
    "Tap {record} in the middle to start a meeting. The notetaker bot and import are under “{otherWays}” on that screen. Open past meetings from the {meetings} tab.",
  items:
    "Use {allItems} to find approved items by type, search, or filter. Use {myList} to track the items you saved with your own done state, due dates and memos.",
  itemsPhone:
    "Find approved items in {items}. In {myList}, manage your saved items with your own done state, due dates, and memos.",
  folders:
    "Use the highlighted action to create a folder or open a card below. {personal} stay private; shared folders are visible to their members.",
  welcomeTitle: "Welcome to RUROVE",
  welcomeBody:
    "That is the end of the tour. The Help Center walks you through recording an online meeting, step by step.",
  welcomeBodyNoSeat: "That is the end of the tour. You can start from the meeting list.",
  guide: "See how to start recording",
  opensInBrowser: "Help opens in your browser.",
  home: "Go to meetings",
} as const satisfies Translated<typeof tourMessagesJa>;
