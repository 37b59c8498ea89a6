import { useTranslations } from "../../messages";
import type { PageLoader } from "../../navigation/define-route";
import { Button, EmptyState, Modal, PageHeader } from "..";

type PageTitle =
  | "items.title"
  | "meetingBot.title"
  | "nav.meetings"
  | "projects.title"
  | "savedItems.title"
  | "sessions.title";

/** Holds the place of a page that is still to be built. */
export function notHereYetPage(titleKey: PageTitle): PageLoader {
  const page = <NotHereYet titleKey={titleKey} />;
  return async () => page;
}

function NotHereYet({ titleKey }: { titleKey: PageTitle }) {
  const t = useTranslations("common");
  const settings = useTranslations("settings");
  return (
    <div className="max-sm:p-4">
      <PageHeader title={t(titleKey)} />
      <EmptyState line={settings("comingSoon")} />
    </div>
  );
}

interface DialogProps {
  title: string;
  onClose: () => void;
  returnFocus?: HTMLElement | null;
}

/** Holds the place of a dialog that is still to be built. */
export function NotHereYetDialog({ title, onClose, returnFocus }: DialogProps) {
  const t = useTranslations("settings");
  return (
    <Modal title={title} closeLabel={t("close")} onClose={onClose} returnFocus={returnFocus}>
      <EmptyState
        line={t("comingSoon")}
        action={
          <Button type="button" size="lg" onClick={onClose}>
            {t("close")}
          </Button>
        }
      />
    </Modal>
  );
}
