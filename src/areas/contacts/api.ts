declare module '@/core/operations' {
  interface Operations {
    /** The units whose contacts the user may see. */
    'api/app/user/contactsApi/switchUnit': Get<Nothing, { id: string; name: string }[]>
  }
}
