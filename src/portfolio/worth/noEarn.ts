/** Earn is not offered yet: it counts as off. */
export const NO_EARN = { earnOn: false, earn: null } as const;
