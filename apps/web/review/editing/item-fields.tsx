import type { MinutesProfile } from "@rurove/api-client/minutes-profiles";
import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import type { ItemType } from "@rurove/desktop-contract/paths";
import { useItemFields } from "../../document/use-item-fields";
import { itemHeadingOf, itemTypeChoices } from "../../document/vocabulary";
import { isComposing } from "../../lib/is-composing";
import { useTranslations } from "../../messages";
import { Button, FormField, isEscape, Select, TextArea, TextInput } from "../../ui";
import { fieldsOf, type ItemChange } from "./minutes-edit";

export interface ItemCorrection {
  item: MinutesItem;
  profile: MinutesProfile;
  /** Saving was refused because the title is missing. */
  lacksTitle: boolean;
  onChange: (change: ItemChange) => void;
  onType: (type: ItemType) => void;
  onDelete: () => void;
}

interface ItemFieldsProps extends ItemCorrection {
  onDone: () => void;
}

/** Everything that can be said of an item: what on the left, who and when on the right. */
export function ItemFields({
  item,
  profile,
  lacksTitle,
  onChange,
  onType,
  onDelete,
  onDone,
}: ItemFieldsProps) {
  const t = useTranslations("common.review");
  const count = item.evidence_segment_ids.length;
  return (
    <fieldset
      aria-label={t("phone.itemEditTitle")}
      data-item={item.document_key}
      data-item-place={item.document_key}
      onKeyDown={({ nativeEvent }) => isEscape(nativeEvent) && onDone()}
      className="grid min-w-0 grid-cols-[minmax(0,5fr)_minmax(10rem,3fr)] gap-x-4 gap-y-3 bg-surface px-4 pt-3.5 pb-3 max-sm:grid-cols-1 max-sm:[&_button]:min-h-touch"
    >
      <div className="flex min-w-0 flex-col gap-2.5">
        <TitleField item={item} lacksTitle={lacksTitle} onChange={onChange} />
        <DetailField item={item} onChange={onChange} />
      </div>
      <div className="flex min-w-0 flex-col gap-2.5">
        <PeopleFields item={item} onChange={onChange} />
      </div>
      <footer className="col-span-full flex flex-wrap items-center gap-2">
        <TypeSelect type={item.type} profile={profile} onType={onType} />
        <small className="num mr-auto text-ink-500 text-xs">
          {count > 0 && t("evidenceCount", { count })}
        </small>
        <Button type="button" variant="danger" onClick={onDelete}>
          {t("delete")}
        </Button>
        <Button type="button" onClick={onDone}>
          {t("done")}
        </Button>
      </footer>
    </fieldset>
  );
}

/** For a field that opens with its words: whoever goes on typing goes on after them. */
export const beginAtEnd = (field: HTMLTextAreaElement | null) =>
  field?.setSelectionRange(field.value.length, field.value.length);

type FieldProps = Pick<ItemFieldsProps, "item" | "onChange">;

export function TitleField({ item, lacksTitle, onChange }: FieldProps & { lacksTitle: boolean }) {
  const t = useTranslations("common.review");
  const isMissing = lacksTitle && item.title.trim() === "";
  return (
    <FormField small label={t("itemTitle")} error={isMissing && t("titleRequired")}>
      <TextArea
        ref={beginAtEnd}
        rows={1}
        data-autofocus
        data-item-title
        value={item.title}
        className="field-sizing-content min-h-control-sm resize-none px-2.5 py-1.5 max-sm:py-2.5"
        // A title has one line: Enter would leave a blank in it.
        onKeyDown={(event) =>
          event.key === "Enter" && !isComposing(event.nativeEvent) && event.preventDefault()
        }
        onChange={({ target }) => onChange({ title: target.value.replace(/\s*\n\s*/g, " ") })}
      />
    </FormField>
  );
}

export function DetailField({ item, onChange }: FieldProps) {
  const t = useTranslations("common.review");
  return (
    <FormField small label={t("itemDetail")}>
      <TextArea
        value={item.detail}
        className="field-sizing-content min-h-[92px] resize-none px-2.5 py-1.5"
        onChange={({ target }) => onChange({ detail: target.value })}
      />
    </FormField>
  );
}

export function PeopleFields({ item, onChange }: FieldProps) {
  const { labels } = useItemFields();
  return fieldsOf(item.type).map((field) => (
    <FormField key={field} small label={labels[field]}>
      <TextInput
        controlSize="sm"
        value={item[field] ?? ""}
        className="max-sm:h-touch"
        onChange={({ target }) => onChange({ [field]: target.value || null })}
      />
    </FormField>
  ));
}

interface TypeSelectProps {
  type: ItemType;
  profile: MinutesProfile;
  onType: (type: ItemType) => void;
}

export function TypeSelect({ type, profile, onType }: TypeSelectProps) {
  const t = useTranslations("common.review");
  return (
    <Select
      controlSize="sm"
      aria-label={t("changeType")}
      value={type}
      className="h-8 pl-2.5 font-medium text-xs"
      onChange={({ target }) => onType(target.value as ItemType)}
    >
      {itemTypeChoices.map((choice) => (
        <option key={choice} value={choice}>
          {itemHeadingOf(profile, choice)}
        </option>
      ))}
    </Select>
  );
}
