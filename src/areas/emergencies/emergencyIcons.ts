const icons: Record<string, string> = {
  游客救助: 'rescue',
  人员救助: 'rescue',
  消防救援: 'fire',
  反恐防暴: 'riot',
  呼叫指挥中心: 'commandCentre'
}

/** The icon for a kind of emergency, which the back end may name as it likes. */
export const emergencyIcon = (name = '') => icons[name] ?? 'emergency'
