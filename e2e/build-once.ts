import { buildApplication } from "../scripts/application/build";
import { ensureBrowser } from "../scripts/setup/browser";

export default () => {
  ensureBrowser();
  buildApplication();
};
