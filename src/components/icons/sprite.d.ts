/**
 * Types the default export of the virtual sprite module as a URL string.
 */
declare module 'virtual:function-icon-sprite' {
  const url: string
  export default url
}
