/**
 * What a screen reader adds to a card's label, which stands in for all texts on it: its price, dates, state.
 * `<Pressable accessibilityLabel="查看详情" {...described(`${price}，${date}`)}>`
 */
export const described = (text: string) => ({ accessibilityHint: text });
