import type { Destination } from "@rurove/desktop-contract/connectors";
import type { PROVIDER_TEXTS } from "../../connectors/provider-texts";

type Own<Group> = Group extends `sendTo.${infer Texts}` ? Texts : never;

/** Each place is spoken of in its own words. What all dialogs say, each of them has to have. */
export type SendTexts = Own<(typeof PROVIDER_TEXTS)[Destination]>;
