/** The system itself selects what a text box holds when it gets the focus. */
export const CAN_SELECT_ON_FOCUS: boolean = true;
