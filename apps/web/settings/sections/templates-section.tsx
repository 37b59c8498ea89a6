import { PersonalTemplateManager } from "../../templates/manager/personal-template-manager";
import { useEditorAtStake } from "../at-stake";

export const TemplatesSection = () => <PersonalTemplateManager {...useEditorAtStake()} />;
