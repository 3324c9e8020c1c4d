/** A score as records write it. 0 is none. */
export const scoreText = (score = 0) => (score ? `${score}分` : '--')
