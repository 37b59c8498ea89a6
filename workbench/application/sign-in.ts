import type { Page } from "playwright-core";
import { EXAMPLE_PASSWORD } from "../../apps/local-service/src/example/accounts";

export const MAIN_ACCOUNT = "misaki.sato@komorebi.example";

/** From the sign-in form to the application's frame, in whatever language it stands. */
export const signIn = async (page: Page, email = MAIN_ACCOUNT, password = EXAMPLE_PASSWORD) => {
  await page.locator("input[type=email]").fill(email);
  await page.locator("input[type=password]").fill(password);
  await page.keyboard.press("Enter");
  await page.getByRole("navigation").first().waitFor();
};
