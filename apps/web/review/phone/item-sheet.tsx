import { useRef, useState } from "react";
import { itemHeadingOf, itemTypeChoices } from "../../document/vocabulary";
import { useTranslations } from "../../messages";
import { BottomSheet, Button, Chip } from "../../ui";
import { DetailField, type ItemCorrection, PeopleFields, TitleField } from "../editing/item-fields";

interface ItemSheetProps extends ItemCorrection {
  onApply: () => void;
  onClose: () => void;
}

/** Every key is a correction already: closing the sheet in whichever way loses nothing. */
export function ItemSheet({
  item,
  profile,
  lacksTitle,
  onChange,
  onType,
  onDelete,
  onApply,
  onClose,
}: ItemSheetProps) {
  const t = useTranslations("common.review");
  const fields = useRef<HTMLDivElement>(null);
  const [isRefused, setRefused] = useState(false);
  const apply = () => {
    if (item.title.trim() !== "") return onApply();
    setRefused(true);
    fields.current?.querySelector<HTMLElement>("[data-item-title]")?.focus();
  };
  return (
    <BottomSheet
      title={t("phone.itemEditTitle")}
      closeLabel={t("document.close")}
      onClose={onClose}
      footer={
        <div className="flex gap-2">
          <Button type="button" variant="danger" size="lg" onClick={onDelete}>
            {t("delete")}
          </Button>
          <Button type="button" variant="primary" size="lg" className="flex-1" onClick={apply}>
            {t("phone.itemApply")}
          </Button>
        </div>
      }
    >
      <div ref={fields} className="flex flex-col gap-3.5">
        <fieldset aria-label={t("changeType")} className="flex flex-wrap gap-x-1.5 gap-y-2">
          {itemTypeChoices.map((type) => (
            <Chip key={type} aria-pressed={type === item.type} onClick={() => onType(type)}>
              {itemHeadingOf(profile, type)}
            </Chip>
          ))}
        </fieldset>
        <TitleField item={item} lacksTitle={lacksTitle || isRefused} onChange={onChange} />
        <DetailField item={item} onChange={onChange} />
        <div className="grid grid-cols-2 gap-3">
          <PeopleFields item={item} onChange={onChange} />
        </div>
      </div>
    </BottomSheet>
  );
}
