/** The library selects it a moment later here. On a busy device that is after the first digit. */
export const CAN_SELECT_ON_FOCUS: boolean = false;
