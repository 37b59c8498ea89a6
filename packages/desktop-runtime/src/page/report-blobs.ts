/** The browser does not tell what type of file a page saves; it is known only where the file is made. */
export const reportBlobs = (made: (url: string, type: string) => void): void => {
  const { createObjectURL } = URL;
  URL.createObjectURL = (object) => {
    const url = createObjectURL(object);
    if (object instanceof Blob) made(url, object.type);
    return url;
  };
};
