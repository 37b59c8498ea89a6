import type { LinkableMeeting } from "@rurove/api-client/resources/sessions";
import type { ReactNode } from "react";
import { type Translator, useTranslations } from "../../messages";
import { MeetingBackgroundField } from "../../minutes/background/meeting-background-field";
import { FormField, Select } from "../../ui";
import { InheritedContextNotice } from "./inherited-context-notice";

interface MeetingBackgroundFieldsProps {
  t: Translator<"common.live">;
  /** Meetings that the new one can continue */
  linkable: readonly LinkableMeeting[];
  /** "" for none */
  linkedId: string;
  /** Its owner puts that meeting's background into the text, or the folder's back */
  chooseLinked: (id: string) => void;
  context: string;
  setContext: (text: string) => void;
  onContextBlur?: () => void;
  contextHint?: string;
  folderBackground: string;
  /** The fields for what is spoken, where the form itself has none */
  languageControl?: ReactNode;
}

/** What a new meeting builds on. */
export function MeetingBackgroundFields({
  t,
  linkable,
  linkedId,
  chooseLinked,
  context,
  setContext,
  onContextBlur,
  contextHint,
  folderBackground,
  languageControl,
}: MeetingBackgroundFieldsProps) {
  const background = useTranslations("common.meetingBackground");
  const linked = linkable.find(({ id }) => id === linkedId);
  return (
    <>
      {linkable.length > 0 && (
        <>
          <FormField label={t("fieldInherit")}>
            <Select value={linkedId} onChange={(event) => chooseLinked(event.target.value)}>
              <option value="">{t("inheritNone")}</option>
              {linkable.map(({ id, title }) => (
                <option key={id} value={id}>
                  {title}
                </option>
              ))}
            </Select>
          </FormField>
          <InheritedContextNotice t={t} source={linked} />
        </>
      )}
      <MeetingBackgroundField
        label={t("fieldContext")}
        value={context}
        onChange={setContext}
        onBlur={onContextBlur}
        hint={contextHint ?? background("hint")}
        folderBackground={folderBackground}
        linkedBackground={linked?.inherited_context}
      />
      {languageControl}
    </>
  );
}
