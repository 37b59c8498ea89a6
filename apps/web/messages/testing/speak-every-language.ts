import { appLocales } from "../../lib/locales";
import { loadMessages } from "../load-messages";

/** Tests ask for a text in any language without loading it first. */
await Promise.all(appLocales.map(loadMessages));
