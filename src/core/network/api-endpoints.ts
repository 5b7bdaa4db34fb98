/*
 * Builds request addresses from ids; the functions only put strings together and send nothing.
 * Backend paths start with a slash and carry no host, and their ids go through one encoder, so a
 * slash inside a value becomes %2F instead of starting a new segment. The two geocoding functions
 * return a whole address instead, reading the base and key from the settings at each call.
 */
import { realText } from '../format/numbers';
import { settings } from '../platform/settings';

/** A value as one piece of a path: it cannot lead anywhere else. */
const piece = (value: string | number): string => encodeURIComponent(String(value));

/** The backend's paths that hold an id. Fixed paths stand where they are used. */
export const ApiEndpoints = {
  updateCaptainLocation: (captainId: string) => `/captains/update_location/${piece(captainId)}`,
  // A number and its text give the same path: 12 and '12' both end in /update-ride/12.
  updateBookingStatus: (bookingId: string | number) => `/booking/update-ride/${piece(bookingId)}`,
  getBookingDetails: (bookingId: string | number) => `/booking/show/${piece(bookingId)}`,
  changeDriverStatus: (captainId: string | number) => `/active-account/${piece(captainId)}`,
  // Each part is encoded separately, so the slash between them survives: 'ride' and 7 give
  // /create-new-otp/ride/7.
  createNewOtp: (orderKind: string, orderId: number) => `/create-new-otp/${piece(orderKind)}/${piece(orderId)}`,
  getCarModels: (brandId: number) => `/get_car_models/${piece(brandId)}`,
  getCarModelsColor: (modelId: number) => `/get_color_model_car/${piece(modelId)}`,
  getCarManufactureYears: (modelId: number) => `/get_manufacture_years/${piece(modelId)}`,
  getChatMessages: (chatId: string | number) => `/chat/show/${piece(chatId)}`,
  showSupportChat: (chatId: string | number) => `/support/showSupportChat/${piece(chatId)}`,
  captainGroupById: (groupId: number) => `/group/${piece(groupId)}`,
  captainGroupAddUsers: (groupId: number) => `/group/add-users/${piece(groupId)}`,
  captainCompetitionById: (competitionId: number) => `/competition/${piece(competitionId)}`,
  clientTeamUpdate: (teamId: number) => `/client-team/update/${piece(teamId)}`,
  clientTeamDelete: (teamId: number) => `/client-team/delete/${piece(teamId)}`,
  deleteShippingCenter: (centreId: number) => `/ShippingCenter/${piece(centreId)}`,

  /** The address comes already encoded. */
  geocodingUrl: (address: string) => `${settings.mapsBaseUrl}/geocode/json?address=${address}&key=${settings.mapsKey}`,
  reverseGeocodingUrl: (latitude: number, longitude: number) =>
    `${settings.mapsBaseUrl}/geocode/json?latlng=${realText(latitude)},${realText(longitude)}&key=${settings.mapsKey}`,
};
