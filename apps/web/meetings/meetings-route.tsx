import type { PageLoader } from "../navigation/define-route";
import { MeetingsHomePage } from "./meetings-home-page";

/** A link to the meetings of another folder opens a page of its own. */
export const meetingsRoute: PageLoader = async ({ searchParams }) => {
  const { project } = await searchParams;
  return <MeetingsHomePage key={typeof project === "string" ? project : ""} />;
};
