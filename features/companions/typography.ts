const type = (fontSize: number, lineHeight: number) => Object.freeze({ fontSize, lineHeight });

/** The type scale of a profile and of the pages that an order passes through. */
export const PROFILE_CHECKOUT_TYPOGRAPHY = Object.freeze({
  heroTitle: type(20, 26),
  sectionTitle: type(16, 21),
  body: type(14, 20),
  support: type(12, 17),
  caption: type(11, 15),
  micro: type(10, 13),
  emphasis: type(20, 26),
  emphasisLarge: type(24, 30),
  button: type(14, 18),
});
