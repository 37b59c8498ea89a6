import { loadAccountProfile } from "../../service/account-profile";
import { useAnswer } from "../../service/use-answer";

/** Whether a version is by the member who reads it: then it comes from another screen, and from no colleague. */
export function useIsMe(): (name: string | null | undefined) => boolean {
  const { data: me } = useAnswer(loadAccountProfile);
  return (name) => Boolean(name) && name === me?.display_name;
}
