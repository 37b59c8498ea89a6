import { useRef, useState } from "react";
import { CopyIcon, MoreIcon, PencilIcon, TrashIcon } from "../../icons";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { BottomSheet, IconButton, MenuRow, PopoverMenu } from "../../ui";

interface TemplateActionsProps {
  name: string;
  onOpen: () => void;
  onEdit: () => void;
  onDuplicate: () => void;
  onRemove: () => void;
}

/** What can be done with a template of the member's own */
export function TemplateActions({ name, onOpen, onEdit, onDuplicate, onRemove }: TemplateActionsProps) {
  const t = useTranslations("settings.templateScreens");
  const isPhone = useIsPhone();
  const [isOpen, setOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  const label = t("more", { name });
  const actions = [
    { key: "edit", label: t("edit"), lead: <PencilIcon />, onSelect: onEdit },
    { key: "duplicate", label: t("duplicate"), lead: <CopyIcon />, onSelect: onDuplicate },
    { key: "remove", label: t("remove"), lead: <TrashIcon />, danger: true, onSelect: onRemove },
  ];
  if (!isPhone) return <PopoverMenu label={label} items={actions} onOpen={onOpen} />;
  return (
    <>
      <IconButton
        ref={button}
        size="sm"
        label={label}
        aria-haspopup="dialog"
        className="min-h-touch min-w-touch"
        onClick={() => {
          onOpen();
          setOpen(true);
        }}
      >
        <MoreIcon />
      </IconButton>
      {isOpen && (
        <BottomSheet
          title={name}
          closeLabel={t("close")}
          returnFocus={button.current}
          onClose={() => setOpen(false)}
        >
          <div className="-mx-2">
            {actions.map(({ key, label: text, onSelect, ...row }) => (
              <MenuRow
                key={key}
                className="min-h-12"
                onClick={() => {
                  setOpen(false);
                  onSelect();
                }}
                {...row}
              >
                {text}
              </MenuRow>
            ))}
          </div>
        </BottomSheet>
      )}
    </>
  );
}
