import type { ExternalActionsView } from "@rurove/api-client/resources/external-actions";
import { clsx } from "clsx";
import { type KeyboardEvent, type ReactNode, useLayoutEffect, useRef, useState } from "react";
import type { ConnectorGroup } from "../../connectors/connector-providers";
import { useAccountLabel } from "../../connectors/use-account-label";
import {
  BookmarkIcon,
  ChatsIcon,
  ChevronDownIcon,
  ChevronLeftIcon,
  ChevronRightIcon,
  CopyIcon,
  DocumentIcon,
  FolderIcon,
  type IconProps,
  ListIcon,
  OrganizationIcon,
  PlusIcon,
} from "../../icons";
import { useTranslations } from "../../messages";
import { isEscape, MenuItem, MenuSeparator } from "../../ui";
import { menuGroupsOf, type Place } from "./menu-groups";
import { ExplainedItem, PlaceItem } from "./place-item";

const GROUP_ICONS = {
  documents: DocumentIcon,
  crm: OrganizationIcon,
  messages: ChatsIcon,
  storage: FolderIcon,
  tasks: ListIcon,
} satisfies Record<ConnectorGroup, (props: IconProps) => ReactNode>;

interface MenuBodyProps {
  view: ExternalActionsView;
  isPhone: boolean;
  onPlace: (place: Place) => void;
  onMyList: () => void;
  onCopy: () => void;
  onManage: () => void;
}

/** The kinds of places. One at a time shows its own: below it in wide windows, in place of the others on phones. */
export function MenuBody({ view, isPhone, onPlace, onMyList, onCopy, onManage }: MenuBodyProps) {
  const t = useTranslations("connectors.sendTo");
  const { isOn, hasAccounts, groups } = menuGroupsOf(view, useAccountLabel());
  const [openGroup, setOpenGroup] = useState<ConnectorGroup | null>(null);
  const { body, focusNext } = useMenuFocus();
  const open = groups.find(({ group }) => group === openGroup);

  const enter = (group: ConnectorGroup) => {
    setOpenGroup(group);
    focusNext(isPhone ? "[role=menuitem]" : "[role=group] [role=menuitem]");
  };
  const leave = () => {
    setOpenGroup(null);
    focusNext(`[data-group=${openGroup}]`);
  };
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const target = event.target as HTMLElement;
    const group = groups.find((own) => own.group === target.dataset.group)?.group;
    const isInGroup = isPhone || target.closest("[role=group]") !== null;
    if (event.key === "ArrowRight" && group) enter(group);
    else if (openGroup && (isEscape(event.nativeEvent) || (event.key === "ArrowLeft" && isInGroup))) leave();
    else return;
    event.preventDefault();
    event.stopPropagation();
  };

  const places = open?.places.map((place) => (
    <PlaceItem key={place.key} place={place} isPhone={isPhone} onChoose={() => onPlace(place)} />
  ));
  const overview = (
    <>
      {groups.map(({ group }) => {
        const GroupIcon = GROUP_ICONS[group];
        const isOpen = group === openGroup;
        const Chevron = isOpen ? ChevronDownIcon : ChevronRightIcon;
        return (
          <div key={group}>
            <MenuItem
              data-group={group}
              aria-haspopup={isPhone ? "menu" : undefined}
              aria-expanded={isPhone ? undefined : isOpen}
              lead={<GroupIcon />}
              className={clsx(isOpen && "font-semibold")}
              onClick={({ detail }) => {
                if (isPhone || detail === 0) enter(group);
                else setOpenGroup(isOpen ? null : group);
              }}
            >
              <span className="flex items-center justify-between gap-1">
                {t(`groups.${group}`)}
                <Chevron size={14} className="flex-none text-ink-400" />
              </span>
            </MenuItem>
            {isOpen && (
              // biome-ignore lint/a11y/useSemanticElements: a fieldset would group form fields
              <div role="group" aria-label={t(`groups.${group}`)} className="pb-1">
                {places}
              </div>
            )}
          </div>
        );
      })}
      {groups.length > 0 && <MenuSeparator />}
      <ExplainedItem
        name={t("myList")}
        tip={t("myListTip")}
        isPhone={isPhone}
        lead={<BookmarkIcon />}
        onChoose={onMyList}
      />
      <ExplainedItem
        name={t("copy")}
        tip={t("copyTip")}
        isPhone={isPhone}
        lead={<CopyIcon />}
        onChoose={onCopy}
      />
      {isOn && (
        <>
          <MenuSeparator />
          <MenuItem lead={<PlusIcon />} onClick={onManage}>
            {t(hasAccounts ? "manage" : "connectProviders")}
          </MenuItem>
        </>
      )}
    </>
  );
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the menu around it has the role
    <div ref={body} data-help-anchor="send/menu:2" onKeyDown={onKeyDown}>
      {isPhone && open ? (
        <>
          <MenuItem
            aria-label={`${t("back")}: ${t(`groups.${open.group}`)}`}
            lead={<ChevronLeftIcon />}
            className="font-semibold"
            onClick={leave}
          >
            {t(`groups.${open.group}`)}
          </MenuItem>
          <MenuSeparator />
          {places}
        </>
      ) : (
        overview
      )}
    </div>
  );
}

/** The first entry has the focus as soon as there is one; a group that opens or closes takes the keyboard along. */
function useMenuFocus() {
  const body = useRef<HTMLDivElement>(null);
  const next = useRef<string | null>("[role=menuitem]");
  useLayoutEffect(() => {
    if (next.current === null) return;
    body.current?.querySelector<HTMLElement>(next.current)?.focus({ preventScroll: true });
    next.current = null;
  });
  return {
    body,
    focusNext(selector: string) {
      next.current = selector;
    },
  };
}
