import { CopyIcon } from "../../icons";
import { useBriefly } from "../../lib/use-briefly";
import { Button, type ButtonProps } from "./button";

interface CopyButtonProps extends Omit<ButtonProps, "children" | "onClick"> {
  /** What is copied */
  text: string;
  labels: Readonly<Record<"copy" | "copied" | "copyFailed", string>>;
}

/** Says in its own place how it went. */
export function CopyButton({ text, labels, ...button }: CopyButtonProps) {
  const [result, show] = useBriefly<"copied" | "copyFailed">();
  const copy = () =>
    navigator.clipboard.writeText(text).then(
      () => show("copied"),
      () => show("copyFailed"),
    );
  return (
    <Button type="button" {...button} onClick={() => void copy()}>
      <CopyIcon size={14} />
      <span aria-live="polite">{labels[result ?? "copy"]}</span>
    </Button>
  );
}
