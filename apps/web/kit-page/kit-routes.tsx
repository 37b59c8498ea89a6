import { defineRoute } from "../navigation/define-route";
import { KitPage } from "./kit-page";

/** Set by the page build: releases go without the page. */
declare const process: { env: { KIT_PAGE?: unknown } };

/** Shows all components of the UI kit, in development runs. */
export const kitRoutes = process.env.KIT_PAGE ? [defineRoute("/kit", async () => <KitPage />, false)] : [];
