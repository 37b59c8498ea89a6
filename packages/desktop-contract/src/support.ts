import { SUPPORT_ADDRESS } from "./settings";

export const SUPPORT_MAILTO = `mailto:${SUPPORT_ADDRESS}`;
