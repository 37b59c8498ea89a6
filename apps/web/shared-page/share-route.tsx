import type { PageLoader } from "../navigation/define-route";
import { SharePage } from "./share-page";

export const shareRoute: PageLoader = async ({ params }) => {
  const { shareId = "" } = await params;
  return <SharePage shareId={shareId} />;
};
