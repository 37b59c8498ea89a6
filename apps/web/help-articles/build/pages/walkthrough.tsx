import type { ArticleStep, ArticleText, ArticleWalkthrough } from "../article";
import { Anchors } from "./anchors";
import type { HelpContext } from "./help-context";
import { LinkedText } from "./linked-text";

interface WalkthroughProps {
  help: HelpContext;
  walkthrough: ArticleWalkthrough;
  /** Of the article or problem that it belongs to */
  id: string;
  level: 3 | 4;
}

/** Steps to follow. Where they differ, the reader says first what is his case, and sees only the steps for it. */
export function Walkthrough({ help, walkthrough, id, level }: WalkthroughProps) {
  const { question, branches, steps } = walkthrough;
  return (
    <div className="walkthrough">
      {branches.length > 0 && (
        <fieldset>
          <legend>{question}</legend>
          {branches.map((branch, index) => (
            <label key={branch.id}>
              <Anchors ids={branch.anchors} />
              <input type="radio" name={`${id}-branch`} defaultChecked={index === 0} />
              {branch.label}
            </label>
          ))}
        </fieldset>
      )}
      <ol className="steps">
        {steps.map((step) => (
          <Step key={step.id} {...{ help, step, level }} order={branches.map((branch) => branch.id)} />
        ))}
      </ol>
    </div>
  );
}

interface StepProps extends Pick<WalkthroughProps, "help" | "level"> {
  step: ArticleStep;
  /** The branches as they are offered */
  order: readonly string[];
}

function Step({ help: { t }, step, level, order }: StepProps) {
  const { title, body, result, ...hints } = step.texts;
  const Heading = `h${level}` as const;
  return (
    <li id={step.id}>
      <Anchors ids={step.aliases} />
      <Heading>
        <BranchText text={title} order={order} />
      </Heading>
      <p>
        <BranchText text={body} order={order} />
      </p>
      {result && (
        <p className="outcome">
          <BranchText text={result} order={order} />
        </p>
      )}
      {(["why", "warn", "note"] as const).map(
        (kind) =>
          hints[kind] && (
            <p key={kind} className={`hint ${kind}`}>
              <b>{t(`help.walkthrough.${kind}`)}</b> <BranchText text={hints[kind]} order={order} />
            </p>
          ),
      )}
    </li>
  );
}

const BranchText = ({ text = [], order }: { text?: ArticleText; order: readonly string[] }) =>
  text.map(({ branch, text: words }) =>
    branch ? (
      <span key={branch} data-branch={order.indexOf(branch) + 1}>
        <LinkedText text={words} />
      </span>
    ) : (
      <LinkedText key="all" text={words} />
    ),
  );
