import { MinutesLanguageSetting } from "./minutes-language-setting";
import { TemplatesSection } from "./sections/templates-section";

/** What the member's minutes are made to look like, and their language. */
export const MinutesSection = () => (
  <>
    <TemplatesSection />
    <MinutesLanguageSetting />
  </>
);
