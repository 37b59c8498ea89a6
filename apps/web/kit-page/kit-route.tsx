import type { PageLoader } from "../navigation/define-route";
import { throwNotFound } from "../navigation/signals";
import { KitPage } from "./kit-page";

/** Set by the page build: releases go without the page. */
declare const process: { env: { KIT_PAGE?: unknown } };

/** Shows all components of the UI kit, in development runs. */
export const kitRoute: PageLoader = async () => (process.env.KIT_PAGE ? <KitPage /> : throwNotFound());
