/** The file to send: where it lies, or the file itself from a picker that hands it out. */
export type UploadSource = { uri?: string; file?: Blob; name?: string; type?: string };
