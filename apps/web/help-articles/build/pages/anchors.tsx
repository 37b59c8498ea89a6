/** Places that older links and links from messages lead to. */
export const Anchors = ({ ids }: { ids: readonly string[] }) =>
  ids.map((id) => <span key={id} id={id} className="anchor" />);
