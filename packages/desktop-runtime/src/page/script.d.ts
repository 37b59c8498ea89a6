/** A module of this folder, bundled with its imports into one script for a page. */
declare module "*?script" {
  const text: string;
  export default text;
}
