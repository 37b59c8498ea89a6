import { MeetingsHomePage } from "../meetings/meetings-home-page";
import type { PageLoader } from "../navigation/define-route";

/** A link to the meetings of another folder opens a page of its own. */
export const meetingsRoute: PageLoader = async ({ searchParams }) => {
  const { project } = await searchParams;
  return <MeetingsHomePage key={typeof project === "string" ? project : ""} />;
};
