/** Somebody of the organisation. The id is the same as that of the signed-in person. */
export type DirectoryMember = {
  id: string;
  email: string;
  fullName?: string;
  /** "active" for people who work here now. */
  status: string;
};
