interface PasswordChange {
  oldPassword: string
  newPassword: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/user/editPwd': Once<Post<PasswordChange, null>>
    /** Takes a JPEG picture as Base64 text. */
    'api/app/user/face/registerFace': Post<{ image: string }, null>
  }
}
