import { clsx } from "clsx";
import type { ReactNode } from "react";
import { FolderIcon, KeyIcon, OrganizationIcon, PersonIcon, WorldIcon } from "../../icons";
import { type Audience, isOutside } from "../rules/audiences";

const ICONS = {
  tenant: OrganizationIcon,
  folder: FolderIcon,
  named: PersonIcon,
  guest: KeyIcon,
  public: WorldIcon,
};

/** Whom a link reaches; amber leads out of the organisation. */
export function AudienceTile({ audience }: { audience: Audience }) {
  const Icon = ICONS[audience];
  return (
    <span
      className={clsx(
        "grid size-9 flex-none place-items-center rounded-tag",
        isOutside(audience) ? "bg-warn-50 text-warn-700" : "bg-brand-soft text-brand-700",
      )}
    >
      <Icon size={18} />
    </span>
  );
}

interface AudienceLabelProps {
  audience: Audience;
  name: string;
  note: ReactNode;
}

export const AudienceLabel = ({ audience, name, note }: AudienceLabelProps) => (
  <span className="flex items-center gap-2.5">
    <AudienceTile audience={audience} />
    <span className="min-w-0 flex-1">
      <span className="block font-medium">{name}</span>
      <span className="phrase block text-ink-600 text-xs">{note}</span>
    </span>
  </span>
);
