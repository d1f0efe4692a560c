interface PageTurnsNeeds {
  /** The page shown first. */
  page: number;
  scrollTo: (offset: number, isAnimated: boolean) => void;
  /** The user has swiped to another page. */
  onTurn: (page: number) => void;
}

/** Half a point: offsets are rounded to the pixels of the screen. */
const CLOSE_ENOUGH = 0.5;

/**
 * Which of several pages side by side is the active one, while both the program and a finger scroll
 * them. On its own way to a page the program passes others: those do not count.
 */
export function createPageTurns({ page, scrollTo, onTurn }: PageTurnsNeeds) {
  let active = page;
  let width = 0;
  let offset = 0;
  let isOnTheWay = false;

  const isAtActive = () => Math.abs(offset - active * width) <= CLOSE_ENOUGH;

  function takePageInView() {
    if (width === 0) return;
    const inView = Math.max(0, Math.round(offset / width));
    if (inView === active) return;
    active = inView;
    onTurn(inView);
  }

  return {
    /** The owner shows this page now. One that a swipe has brought is in view already. */
    show(next: number, isAnimated: boolean) {
      if (next === active) return;
      active = next;
      if (width === 0 || isAtActive()) return;
      isOnTheWay = isAnimated;
      scrollTo(active * width, isAnimated);
    },
    /** Also told when the pages are laid out for the first time. */
    resized(next: number) {
      if (next === width) return;
      width = next;
      offset = active * width;
      isOnTheWay = false;
      scrollTo(offset, false);
    },
    scrolled(to: number) {
      offset = to;
      if (!isOnTheWay) takePageInView();
      else if (isAtActive()) isOnTheWay = false;
    },
    /** Wherever a scroll ends, whoever began it: that page is the active one. */
    rested() {
      isOnTheWay = false;
      takePageInView();
    },
  };
}
