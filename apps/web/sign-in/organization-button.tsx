import { FolderIcon } from "../icons";
import { Badge, Button } from "../ui";

interface Props {
  name: string;
  badge?: string;
  disabled: boolean;
  onClick: () => void;
}

export function OrganizationButton({ name, badge, disabled, onClick }: Props) {
  return (
    <Button
      type="button"
      size="lg"
      className="min-h-control w-full justify-start gap-2.5 whitespace-normal text-left"
      disabled={disabled}
      onClick={onClick}
    >
      <FolderIcon size={20} className="text-ink-500" />
      <span className="min-w-0 flex-1">{name}</span>
      {badge && <Badge tone="brand">{badge}</Badge>}
    </Button>
  );
}
