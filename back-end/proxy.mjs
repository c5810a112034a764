const target = process.env.BACK_END;

/** The development server hands these paths on, so that page and interface share one origin. */
export default { '/api': { target }, '/demo': { target } };
