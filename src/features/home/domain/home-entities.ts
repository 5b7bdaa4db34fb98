export interface CategoryName {
  en: string;
  ar: string;
}

/** Whether a captain offers a service. */
export interface CategoryPivot {
  captainId: number;
  categoryId: number;
  status: boolean;
}

/** A service that the platform may send orders for. Prices are texts, as the backend words them. */
export interface Category {
  id: number;
  name: CategoryName;
  /** As the backend stores it: `ImageUrlHelper` makes an address of it. */
  image?: string;
  startPrice: string;
  startPriceOfKilo: string;
  price: string;
  /** Without one the captain has never switched the service, so it is off. */
  pivot?: CategoryPivot;
}

export interface CategoryStatusResponse {
  status: boolean;
  message: string;
}

/** How far from his car a captain takes requests. */
export interface RangeKm {
  id: number;
  captainId: number;
  isActive: boolean;
  rangeKm: number;
  createdAt: string;
  updatedAt: string;
}

export interface DriverLocation {
  latitude: number;
  longitude: number;
  address?: string;
}

/** The captain's work in figures. Profits are Jordanian dinars. */
export interface CaptainBookingDetails {
  totalTrips: number;
  totalDistanceKm: number;
  totalDurationHours: number;
  dailyProfit: number;
  weeklyProfit: number;
  monthlyProfit: number;
}
