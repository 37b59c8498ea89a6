import type { AccountProfile } from "@rurove/api-client/resources/auth";
import { loadAccountProfile } from "../../service/account-profile";
import { useAnswer } from "../../service/use-answer";

/** Null until the profile is there, and when it cannot be read. */
export const useAccountProfile = (): AccountProfile | null => useAnswer(loadAccountProfile).data ?? null;
