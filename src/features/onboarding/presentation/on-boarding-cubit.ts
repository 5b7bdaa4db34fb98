import { Cubit } from '../../../core/cubit/cubit';

export interface OnBoardingState {
  currentIndex: number;
  isLastPage: boolean;
  /** The part of the pages that has been reached, from 0 to 1. */
  progress: number;
}

export class OnBoardingCubit extends Cubit<OnBoardingState> {
  constructor(private readonly pageCount: number) {
    super({ currentIndex: 0, isLastPage: pageCount === 1, progress: 1 / pageCount });
  }

  /** Without an index it advances; with one it records the page that the captain has swiped to. */
  changePageIndex(index = Math.min(this.state.currentIndex + 1, this.pageCount - 1)): void {
    this.emit({
      currentIndex: index,
      isLastPage: index === this.pageCount - 1,
      progress: (index + 1) / this.pageCount,
    });
  }
}
