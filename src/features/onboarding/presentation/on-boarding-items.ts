/*
 * Holds the fixed content of the onboarding pages: image, texts and the badges that float over
 * each one. The screen maps this list to its pages and its indicator dots, so the order here is
 * the order of swiping. The badge() helper builds each entry and derives the key of its
 * explanation, while the key types let the compiler check the texts.
 */
import {
  Armchair,
  BriefcaseBusiness,
  CirclePlus,
  LockKeyhole,
  type LucideIcon,
  Radar,
  SquareParking,
  TriangleAlert,
  UserRound,
} from 'lucide-react';
import image1 from '../../../../assets/images/on_boarding_1.svg';
import image2 from '../../../../assets/images/on_boarding_2.svg';
import image3 from '../../../../assets/images/on_boarding_3.svg';
import image4 from '../../../../assets/images/on_boarding_4.svg';
import type { TextKey } from '../../../core/i18n/translate';

export interface FloatingBadgeModel {
  icon: LucideIcon;
  label: TextKey;
  detail: TextKey;
  /** Distances from the page's edges in design units. */
  place: { top?: number; start?: number; end?: number; bottom?: number };
  /** Milliseconds until it pops in. */
  delay: number;
  /**
   * Six-digit hex, because the widget appends two alpha digits; a short form or a colour name
   * would become invalid CSS.
   */
  colour: string;
}

export interface OnboardingModel {
  image: string;
  title: TextKey;
  subtitle: TextKey;
  /**
   * Labels must differ within a page, as they serve as React keys there.
   */
  badges: readonly FloatingBadgeModel[];
}

type BadgeKey = Extract<TextKey, `onBoardingBadge${string}`>;
/**
 * Leaves out the explanations, so that one of them can't be passed as a label.
 */
type LabelKey = Exclude<BadgeKey, `${string}_detail`>;

/**
 * The label 'onBoardingBadge1_1' gets the detail 'onBoardingBadge1_1_detail'. A label without such
 * a text doesn't compile.
 */
const badge = (
  label: LabelKey,
  icon: LucideIcon,
  place: FloatingBadgeModel['place'],
  delay: number,
  colour: string,
): FloatingBadgeModel => ({ icon, label, detail: `${label}_detail`, place, delay, colour });

/**
 * Titles must be unique, since the pages and the dots use them as keys. Within a page the delays
 * rise by 200 ms, so the badges pop in one after another.
 */
export const onBoardingItems: readonly OnboardingModel[] = [
  {
    image: image1,
    title: 'onBoardingTitle1',
    subtitle: 'onBoardingSubTitle1',
    badges: [
      badge('onBoardingBadge1_1', LockKeyhole, { top: 280, start: 20 }, 100, '#3b82f6'),
      badge('onBoardingBadge1_2', Armchair, { start: 30, bottom: 300 }, 300, '#f97316'),
      badge('onBoardingBadge1_3', TriangleAlert, { end: 40, bottom: 220 }, 500, '#ef4444'),
      badge('onBoardingBadge1_4', SquareParking, { end: 20, bottom: 140 }, 700, '#22c55e'),
    ],
  },
  {
    image: image2,
    title: 'onBoardingTitle2',
    subtitle: 'onBoardingSubTitle2',
    badges: [
      badge('onBoardingBadge2_1', UserRound, { top: 320, start: 20 }, 100, '#a855f7'),
      badge('onBoardingBadge2_2', CirclePlus, { top: 400, end: 20 }, 300, '#14b8a6'),
      badge('onBoardingBadge2_3', Radar, { end: 30, bottom: 200 }, 500, '#6366f1'),
    ],
  },
  {
    image: image3,
    title: 'onBoardingTitle3',
    subtitle: 'onBoardingSubTitle3',
    badges: [
      badge('onBoardingBadge3_1', UserRound, { top: 300, start: 20 }, 100, '#f59e0b'),
      badge('onBoardingBadge3_2', CirclePlus, { top: 380, end: 20 }, 300, '#ff5722'),
      badge('onBoardingBadge3_3', BriefcaseBusiness, { start: 20, bottom: 220 }, 500, '#a1887f'),
    ],
  },
  {
    image: image4,
    title: 'onBoardingTitle4',
    subtitle: 'onBoardingSubTitle4',
    badges: [
      badge('onBoardingBadge4_1', LockKeyhole, { top: 350, start: 20 }, 100, '#78909c'),
      badge('onBoardingBadge4_2', Armchair, { top: 380, end: 80 }, 300, '#06b6d4'),
      badge('onBoardingBadge4_3', TriangleAlert, { end: 30, bottom: 300 }, 500, '#ec4899'),
      badge('onBoardingBadge4_4', SquareParking, { end: 20, bottom: 220 }, 700, '#cddc39'),
    ],
  },
];
