/*
 * Opens a chat with support or with sales, and turns a chat that could not be opened into an error
 * snack bar.
 */
import { locator } from '../../../core/di/locator';
import { translate } from '../../../core/i18n/translate';
import { openWhatsApp } from '../../../core/platform/links';
import { settings } from '../../../core/platform/settings';
import { SupportContact } from '../../../core/platform/support-contact';
import { showModernSnackBar } from '../../../core/widgets/snack-bars';

const orSay = (isOpen: boolean): void => {
  if (!isOpen) showModernSnackBar(translate('contact_sales_error'), 'error');
};

export const writeToSupport = (): void => orSay(locator.get(SupportContact).openChat());
/**
 * The plus is put in front here, so the setting has to hold the number without one.
 */
export const writeToSales = (): void => orSay(openWhatsApp(`+${settings.salesWhatsApp}`));

export const SUPPORT = { support_id: '11', support_name: 'Support' };
