/*
 * Fetches rides through the network service and hands the raw replies to the readers. It catches
 * nothing, so network and reading errors reach the caller as rejections.
 */
import { Reader } from '../../../core/format/json';
import { ApiEndpoints } from '../../../core/network/api-endpoints';
import type { NetworkService } from '../../../core/network/network-client';
import type { BookingWithCaptain } from '../domain/booking-entities';
import { readAllBookings, readBookingWithCaptain } from './booking-captain-model';

export class BookingRemoteDataSource {
  constructor(private readonly network: NetworkService) {}

  getAllBookings = async () => readAllBookings(await this.network.get('/booking'));

  async getBookingDetails(bookingId: number): Promise<BookingWithCaptain> {
    const reply = Reader.of(await this.network.get(ApiEndpoints.getBookingDetails(bookingId)), 'reply');
    const data = reply.objectOrNone('data')?.source;
    // Only the key is checked: a reply with data null ends here, before the reader could fill a
    // ride with defaults.
    if (!data || !('booking' in data)) throw new Error('Booking data not found in response');
    return readBookingWithCaptain(data);
  }
}
