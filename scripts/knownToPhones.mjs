import { entryOf, lackedBy } from './oldestPhones.mjs'

/** Of something that the web platform declares, such as `URLSearchParams.size`, `AbortSignal.any` or `fetch` */
function entryOfDeclared({ name, parent }) {
  const member = name?.getText()
  // What belongs to a class itself is declared in the type of a variable of its name.
  const owner = parent.name?.getText() ?? parent.parent?.name?.getText()
  const known = entryOf('api', owner) ?? entryOf('javascript', 'builtins', owner)
  return known?.[member] ?? known?.[`${member}_static`] ?? entryOf('api', member) ?? entryOf('api', 'Window', member)
}

/** Names what the oldest phones lack of the web platform, wherever its types are known. */
export const knownToPhones = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const { program, getSymbolAtLocation } = context.sourceCode.parserServices
    const isOfPlatform = (declaration) => program.isSourceFileDefaultLibrary(declaration.getSourceFile())
    return {
      Identifier(node) {
        const declarations = getSymbolAtLocation(node)?.declarations ?? []
        const views = declarations.filter(isOfPlatform).flatMap((declaration) => lackedBy(entryOfDeclared(declaration)))
        if (views.length) context.report({ node, message: `${[...new Set(views)].join(' and ')} lack ${node.name}.` })
      }
    }
  }
}
