/** The browser does not tell what type of file a page saves; it is known only where the file is made. */
const LONGEST_TYPE = 255;

export const reportBlobs = (made: (url: string, type: string) => void): void => {
  const { createObjectURL } = URL;
  URL.createObjectURL = (object) => {
    const url = createObjectURL(object);
    if (object instanceof Blob) made(url, object.type.slice(0, LONGEST_TYPE));
    return url;
  };
};
