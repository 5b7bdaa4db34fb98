export interface BookingLocationEntity {
  /** "0.0" where the backend has no point. */
  latitude: string;
  longitude: string;
}

/** The kind of vehicle that was asked for. */
export interface CategoryEntity {
  id: number;
  /** By language code. */
  name: Readonly<Record<string, string>>;
  image: string;
  startPrice: string;
  startPriceOfKilo: string;
  price: string;
  createdAt: string;
  updatedAt: string;
}

export interface PromotionEntity {
  id: number;
  nameEn: string;
  nameAr: string;
  code: string;
  discount: number;
}

export interface PromotionUsageEntity {
  promotion: PromotionEntity;
}

/** One ride. Amounts are Jordanian dinars. */
export interface BookingEntity {
  id: number;
  clientId: number;
  /** The client as a person, whom the chat writes to. */
  clientUserId: number;
  clientName: string;
  clientEmail: string;
  clientPhone: string;
  clientRating: string;
  clientPoint: number;
  personalPhoto: string;
  statusStartTrip: number;
  paymentMethod: string;
  amount: number;
  /** After the discount. */
  newAmount: number;
  /** Before the discount. */
  originalAmount: number;
  tax: number;
  commission: number;
  discountAmount: number;
  discountPercentage: number;
  captainAmountDiscount: number;
  /** The part that the client's wallet pays. */
  walletDeduction: number;
  from: string;
  to: string;
  startDate?: Date;
  endDate?: Date;
  category: CategoryEntity;
  pickupLocation: BookingLocationEntity;
  destination: BookingLocationEntity;
  multiplePointTrips: readonly string[];
  favorites: readonly string[];
  /** The backend's own word. */
  statusBook: string;
  createdAt: string;
  updatedAt: string;
  /** What the platform adds for the captain. */
  captainAmountPromotion: number;
  /** Paid from the client's points. */
  deductionPoint: number;
  /** Paid from the client's register balance. */
  deductionRegister: number;
  destinationName: string;
  paymentType: string;
  /** Tax and commission together, in percent of the price before the discount. */
  commissionPercentage: number;
  promotionUsages: readonly PromotionUsageEntity[];
  promoCode: string;
}

/** The code that the client used, wherever the reply had it; empty without one. */
export const effectivePromoCode = (booking: BookingEntity): string =>
  booking.promoCode.trim() || (booking.promotionUsages[0]?.promotion.code.trim() ?? '');

export interface BrandEntity {
  id: number;
  categoryId: number;
  brand: string;
  photo?: string;
  createdAt: string;
  updatedAt: string;
}

export interface CarModelEntity {
  id: number;
  carId: number;
  modelName: string;
  createdAt: string;
  updatedAt: string;
  tax: string;
  commission: string;
  total: string;
}

export interface ColorCarEntity {
  id: number;
  modelCarId: number;
  colorName: string;
  photo: readonly string[];
  createdAt: string;
  updatedAt: string;
}

export interface ManufactureYearEntity {
  id: number;
  modelCarId: number;
  manufactureYear: string;
  createdAt: string;
  updatedAt: string;
}

/** The captain and his vehicle, as they come beside each booking. */
export interface CaptainEntity {
  id: number;
  userId: number;
  name: string;
  email: string;
  personalPhoto: string;
  phone: string;
  username: string;
  vehicleCoding: string;
  plateNumber: string;
  motorNumber: string;
  latitude: string;
  longitude: string;
  brand: BrandEntity;
  carModel: CarModelEntity;
  categories: readonly CategoryEntity[];
  manufactureYear: ManufactureYearEntity;
  colorCarModel: ColorCarEntity;
  rating: string;
  gratuity: string;
}

export interface BookingWithCaptain {
  captain: CaptainEntity;
  booking: BookingEntity;
}
