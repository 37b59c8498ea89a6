import { GlossaryEditor } from "../../glossary/glossary-editor";
import { useEditorAtStake } from "../at-stake";

export const GlossarySection = () => <GlossaryEditor {...useEditorAtStake()} />;
