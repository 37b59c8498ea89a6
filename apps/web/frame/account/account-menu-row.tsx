import type { MouseEvent, ReactNode } from "react";
import { ExternalLinkIcon } from "../../icons";
import { AppLink } from "../../navigation/app-link";
import { MenuRow, MenuRowContent, menuRowLook } from "../../ui";

/** One line of the account menu: a link or an action. */
export type AccountMenuRow = {
  key: string;
  label: string;
  icon: ReactNode;
  /** Stands under the label. */
  note?: ReactNode;
} & (
  | { onSelect: () => void; href?: undefined }
  | {
      href: string;
      /** For a link that leaves the window; `hint` tells screen readers so. */
      newTab?: { target: string; rel: string; hint: string };
      onNavigate?: (event: MouseEvent) => void;
    }
);

/** The menu closes before anything else happens. */
export function AccountMenuRowItem({ row, onClose }: { row: AccountMenuRow; onClose: () => void }) {
  if (row.href === undefined) {
    const choose = () => {
      onClose();
      row.onSelect();
    };
    return (
      <MenuRow lead={row.icon} hint={row.note} onClick={choose}>
        {row.label}
      </MenuRow>
    );
  }
  const { href, newTab, onNavigate } = row;
  return (
    <AppLink
      href={href}
      target={newTab?.target}
      rel={newTab?.rel}
      {...menuRowLook()}
      onClick={(event) => {
        onNavigate?.(event);
        onClose();
      }}
    >
      <MenuRowContent lead={row.icon} hint={row.note}>
        {row.label}
      </MenuRowContent>
      {newTab && (
        <>
          <span className="sr-only">{newTab.hint}</span>
          <ExternalLinkIcon className="text-ink-500" />
        </>
      )}
    </AppLink>
  );
}
