import { GlossaryEditor } from "../../glossary/glossary-editor";

export const GlossarySection = () => <GlossaryEditor />;
