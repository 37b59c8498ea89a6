import { getMeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { isUuid } from "@rurove/desktop-contract/record";
import type { PageLoader } from "../navigation/define-route";
import { throwNotFound } from "../navigation/signals";
import { tryAnswer } from "../service/loaded-answer";
import { BotLiveView } from "./bot-live-view";

export const meetingBotRoute: PageLoader = async ({ params }) => {
  const { id } = await params;
  if (!isUuid(id)) throwNotFound();
  return <BotLiveView key={id} sessionId={id} loaded={await tryAnswer(getMeetingBot, id)} />;
};
