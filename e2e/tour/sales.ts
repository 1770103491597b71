import type { Stop } from './stop.ts';

export const stops: Stop[] = [{ screen: 'app-sales-info', as: 'channelPartner', at: '/sales-info' }];
