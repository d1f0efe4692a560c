/** As the venue's clock has it, whatever the device's says. */
export const openingTime = (opensAt: number | undefined): string =>
  opensAt ? `${new Date(opensAt).toISOString().slice(11, 16)} UTC` : 'soon';
