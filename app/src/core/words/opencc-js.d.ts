declare module 'opencc-js/dict/STCharacters' {
  /** Pairs of a simplified and its traditional character, "万 萬|与 與|…". */
  const characters: string
  export default characters
}
