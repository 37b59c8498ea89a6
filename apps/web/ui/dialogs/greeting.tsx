import { type ReactNode, useId } from "react";
import { BrandLogo } from "../../brand";
import { ExternalLinkIcon } from "../../icons";
import { Button } from "../controls/button";
import { Modal } from "./modal";

interface GreetingProps {
  title: string;
  /** The first thing to do: a guide, which opens in the browser and says so */
  guide?: { label: string; note: string; open: () => void };
  /** The other way on */
  next: { label: string; go: () => void };
  /** Escape; without it the same as the other way on */
  onClose?: () => void;
  children: ReactNode;
}

/** Meets somebody on the first day. */
export function Greeting({ title, guide, next, onClose = next.go, children }: GreetingProps) {
  const description = useId();
  return (
    <Modal
      size="small"
      title={title}
      closeLabel={next.label}
      onClose={onClose}
      hero={<BrandLogo variant="mark" className="h-11" />}
      describedBy={description}
      view={guide ? "guide" : "next"}
    >
      <div className="grid gap-2 text-center">
        <p id={description} className="phrase mb-3 text-ink-600">
          {children}
        </p>
        {guide && (
          <>
            <Button
              type="button"
              variant="primary"
              size="lg"
              className="min-h-control"
              data-autofocus
              onClick={guide.open}
            >
              {guide.label}
              <ExternalLinkIcon />
            </Button>
            <p className="text-ink-600 text-xs">{guide.note}</p>
          </>
        )}
        <Button type="button" variant={guide ? "ghost" : "primary"} size="lg" onClick={next.go}>
          {next.label}
        </Button>
      </div>
    </Modal>
  );
}
