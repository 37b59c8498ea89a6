import { PersonalTemplateManager } from "../templates/manager/personal-template-manager";
import { useEditorAtStake } from "./at-stake";
import { MinutesLanguageSetting } from "./minutes-language-setting";

/** What the member's minutes are made to look like, and their language. */
export const MinutesSection = () => (
  <PersonalTemplateManager {...useEditorAtStake()}>
    <MinutesLanguageSetting />
  </PersonalTemplateManager>
);
