import { Skeleton } from "../../ui";

interface ArrivingTextProps {
  /** Undefined until the service has told */
  text: string | undefined;
  /** As high as the dialog has room for */
  tall?: boolean;
}

/** Word for word what will stand there. */
export function ArrivingText({ text, tall = false }: ArrivingTextProps) {
  const height = tall ? "h-115 max-sm:h-65" : "h-65";
  if (text === undefined) return <Skeleton className={`w-full ${height}`} />;
  return (
    <div
      className={`scroller-4.5 overscroll-contain rounded-card border border-ink-200 bg-ink-50 py-3.5 ${height}`}
    >
      <p className="wrap-anywhere whitespace-pre-wrap">{text}</p>
    </div>
  );
}
