import { clsx } from "clsx";
import { type ReactNode, useId } from "react";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { PROVIDER_TEXTS } from "../../connectors/provider-texts";
import { ProviderTile } from "../../connectors/provider-tile";
import { useTranslations } from "../../messages";
import { MenuItem, useTooltip } from "../../ui";
import { DESTINATION_MODALS } from "./destination-modals";
import { isDestination, type Place } from "./menu-groups";

interface PlaceItemProps {
  place: Place;
  /** There the explanation stands under the name: nobody can point at it. */
  isPhone: boolean;
  onChoose: () => void;
}

/** A service, or one of the member's accounts there. */
export function PlaceItem({ place, isPhone, onChoose }: PlaceItemProps) {
  const { provider, name, account } = place;
  const connectors = useTranslations("connectors");
  const isConnected = account?.connection === "connected";
  return (
    <ExplainedItem
      {...usePlaceTip(place)}
      name={name}
      isPhone={isPhone}
      lead={<ProviderTile provider={provider} small hollow={!account} />}
      state={
        !isConnected && (
          <span className={account ? "text-warn-700" : undefined}>
            {connectors(account ? "expired" : "notConnected")}
          </span>
        )
      }
      className="sm:min-h-9 sm:py-1.5 sm:pl-8"
      onChoose={onChoose}
    />
  );
}

/** What choosing it does, and for whom. */
function usePlaceTip({ provider, account, fullName }: Place): { title?: string; tip: string } {
  const t = useTranslations("connectors.sendTo");
  const connectors = useTranslations("connectors");
  const isConnected = account?.connection === "connected";
  if (isDestination(provider)) {
    if (!account) return { tip: t("notConnectedMinutesTip") };
    return {
      title: [connectorProviderLabels[provider], fullName].filter(Boolean).join(" — "),
      tip: isConnected
        ? t(DESTINATION_MODALS[provider].tip)
        : connectors(`${PROVIDER_TEXTS[provider]}.reconnect`),
    };
  }
  if (!account) return { tip: t("notConnectedTip") };
  return isConnected
    ? { title: fullName ?? undefined, tip: t("connectorTip", { kind: provider }) }
    : { tip: t("reconnectTip", { account: fullName ?? "" }) };
}

interface ExplainedItemProps {
  name: string;
  /** Heads the explanation */
  title?: string;
  tip: string;
  isPhone: boolean;
  lead: ReactNode;
  state?: ReactNode;
  className?: string;
  onChoose: () => void;
}

/** An entry that says what it does: beside the menu, or on phones under its name. */
export function ExplainedItem({
  name,
  title,
  tip,
  isPhone,
  lead,
  state,
  className,
  onChoose,
}: ExplainedItemProps) {
  const id = useId();
  const { trigger, bubble } = useTooltip(
    <>
      {title && <b className="font-semibold">{title}</b>}
      <p>{tip}</p>
    </>,
    { disabled: isPhone, beside: true },
  );
  return (
    <>
      <MenuItem
        lead={lead}
        hint={
          isPhone ? (
            <>
              {title && title !== name && <span className="block">{title}</span>}
              {tip}
            </>
          ) : (
            state
          )
        }
        aria-describedby={isPhone ? undefined : id}
        className={clsx("max-sm:items-start max-sm:[&>.ui-menu-lead]:mt-0.75", className)}
        onClick={onChoose}
        {...trigger}
      >
        {name}
      </MenuItem>
      <span id={id} hidden>
        {title} {tip}
      </span>
      {bubble}
    </>
  );
}
