import { type MeetingListRow, setSessionFavorite } from "@rurove/api-client/resources/sessions";
import { useTranslations } from "../../messages";
import { useMeetingAction } from "./use-meeting-action";

/** The member's own mark on a meeting. */
export function useFavorite(
  row: Pick<MeetingListRow, "id" | "is_favorite">,
  codeOf?: (error: unknown) => string,
) {
  const t = useTranslations("common.sessions");
  const { run, ...state } = useMeetingAction(codeOf);
  const favorite = !row.is_favorite;
  return {
    ...state,
    label: t(favorite ? "favorite" : "unfavorite"),
    toggle: () =>
      run((client) => setSessionFavorite(client, row.id, favorite), {
        id: row.id,
        action: "favorite",
        favorite,
      }),
  };
}
