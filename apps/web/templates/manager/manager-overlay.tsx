import { CopyIcon } from "../../icons";
import type { EditorListeners } from "../../lib/use-telling";
import { useTranslations } from "../../messages";
import { useChange } from "../../saving/use-change";
import { changeErrorCode } from "../../service/refusal";
import { Badge, Button, FormDialog } from "../../ui";
import { INHERIT_TEMPLATE_KEY } from "../choice/template-keys";
import { NotesReviewIntro } from "../from-notes/creation-steps";
import { NotesDialog } from "../from-notes/notes-dialog";
import { nameFromFile } from "../from-notes/notes-file";
import { TemplateEditDialog } from "../workbench/template-edit-dialog";
import { TemplateView } from "../workbench/template-view";
import { CreateTemplateChoice } from "./create-template-choice";
import { PickSourceTemplate } from "./pick-source-template";
import type { TemplateCard } from "./template-cards";
import { templateRemoval } from "./template-removal";
import type { TemplateManager } from "./use-template-manager";

interface ManagerOverlayProps extends EditorListeners {
  manager: TemplateManager;
  /** Why no notes can be read now */
  blocked: string | null;
  /** Whether they can be read at all */
  hasChoice: boolean;
}

export function ManagerOverlay({ manager, blocked, hasChoice, ...listeners }: ManagerOverlayProps) {
  const t = useTranslations("settings.templateScreens");
  const { overlay, opener: returnFocus, close: onClose } = manager;
  const dialog = { returnFocus, onClose };
  switch (overlay?.kind) {
    case "view":
      return <ShownTemplate {...overlay} manager={manager} />;
    case "edit": {
      const { saving, isNew, notesName } = overlay;
      return (
        <TemplateEditDialog
          {...dialog}
          {...listeners}
          saving={saving}
          {...(notesName !== undefined && {
            title: t("me.create"),
            intro: <NotesReviewIntro fileName={notesName} />,
            closeText: t("cancel"),
          })}
          onSaved={(stored) => manager.saved(stored, isNew)}
        />
      );
    }
    case "create":
      return (
        <CreateTemplateChoice
          {...dialog}
          blocked={blocked}
          onFile={() => manager.open({ kind: "notes" })}
          onTemplate={() => manager.open({ kind: "pick", hasChoice: true })}
        />
      );
    case "pick":
      return (
        <PickSourceTemplate
          {...dialog}
          cards={manager.cards}
          onBack={overlay.hasChoice ? () => manager.open({ kind: "create" }) : undefined}
          onPick={(card) => manager.copy(card)}
        />
      );
    case "notes":
      return (
        <NotesDialog
          {...dialog}
          {...listeners}
          onBack={hasChoice ? () => manager.open({ kind: "create" }) : undefined}
          onRead={(content, { name }) => {
            manager.make(
              { name: nameFromFile(name), content, writingGuidance: "", preset: "standard" },
              name,
            );
          }}
        />
      );
    case "remove":
      return <RemoveTemplate card={overlay.card} manager={manager} />;
    default:
      return null;
  }
}

interface ShownTemplateProps {
  card: TemplateCard;
  /** It is looked at as what the organisation's default is now. */
  isInherited: boolean;
  manager: TemplateManager;
}

function ShownTemplate({ card, isInherited, manager }: ShownTemplateProps) {
  const t = useTranslations("settings.templateScreens");
  const bench = useTranslations("settings.templateWorkbench");
  const { name, origin, template } = card;
  const key = isInherited ? INHERIT_TEMPLATE_KEY : card.key;
  const ownTemplate = origin === "mine" && !isInherited ? template : undefined;
  return (
    <TemplateView
      title={isInherited ? t("me.inheritPreviewTitle", { name }) : name}
      content={card.content}
      writingGuidance={card.writingGuidance}
      returnFocus={manager.opener}
      onClose={manager.close}
      leading={
        <Button
          type="button"
          size="lg"
          disabled={manager.isSaving}
          onClick={() => (ownTemplate ? manager.edit(ownTemplate) : manager.copy(card))}
        >
          {!ownTemplate && <CopyIcon />}
          {ownTemplate ? bench("editThis") : t("me.copyEdit")}
        </Button>
      }
      actions={
        key === manager.chosen ? (
          <Badge tone="approved">{t("me.inUse")}</Badge>
        ) : (
          <Button
            type="button"
            variant="primary"
            size="lg"
            disabled={manager.isSaving}
            onClick={() => {
              manager.close();
              void manager.choose(key);
            }}
          >
            {t("me.useThis")}
          </Button>
        )
      }
    />
  );
}

function RemoveTemplate({ card, manager }: { card: TemplateCard; manager: TemplateManager }) {
  const t = useTranslations("settings.templateScreens");
  const removal = useChange();
  const remove = async () => {
    if (await removal.run(templateRemoval(card))) manager.removed(card);
  };
  return (
    <FormDialog
      title={t("deleteTitle", { name: card.name })}
      submitLabel={t("deleteConfirm")}
      tone="danger"
      busy={removal.isBusy}
      canLeave
      error={removal.error !== null && t("deleteFailed", { code: changeErrorCode(removal.error) })}
      onSubmit={() => void remove()}
      onClose={manager.close}
    >
      <p className="phrase">{t("deleteBody")}</p>
      {card.key === manager.chosen && <p className="phrase">{t("me.deleteDefaultNote")}</p>}
    </FormDialog>
  );
}
