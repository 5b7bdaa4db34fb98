/*
 * Tells the captain why accepting a request failed, on a card whose icon, tone and Arabic text
 * follow the failure's kind. The failure comes in as the dialog's argument and is turned into
 * words first; its kind is then looked at again, to add a top-up hint and a wallet button when a
 * payment is due. Both buttons close the dialog through the navigator.
 */
import { Headset, type LucideIcon, RefreshCw, Wallet } from 'lucide-react';
import { walletRoute } from '#home';
import { useText } from '../../../../core/i18n/use-text';
import { navigator } from '../../../../core/navigation/navigator';
import { useEntry } from '../../../../core/navigation/navigator-view';
import { CustomButton } from '../../../../core/widgets/buttons';
import { MessageCard } from '../../../../core/widgets/message-card';
import type { AcceptFailure } from '../../domain/accept-failure';

interface Words {
  icon: LucideIcon;
  /** Warnings can be mended by the captain. */
  isWarning: boolean;
  title: string;
  message: string;
}

/**
 * Calls a hook itself, so it must run on each render, before any condition.
 */
function useWords(failure: AcceptFailure): Words {
  const t = useText();
  switch (failure.kind) {
    case 'paymentDue':
      // The currency's name alone comes from the translations; the rest of the sentence is fixed.
      return {
        icon: Wallet,
        isWarning: true,
        title: '💳 رصيد مستحق',
        message: `يوجد مبلغ مستحق (${failure.amount} ${t('currency_jod')}) يجب دفعه قبل قبول الطلب.`,
      };
    case 'accountDisabled':
      return {
        icon: Headset,
        isWarning: false,
        title: '⚠️ الحساب معطل',
        message: 'تم تعطيل حسابك. يرجى التواصل مع الدعم الفني للمساعدة.',
      };
    case 'connection':
      return {
        icon: RefreshCw,
        isWarning: true,
        title: '📡 خطأ في الاتصال',
        message: 'تعذر الاتصال بالخادم. يرجى التحقق من اتصال الإنترنت والمحاولة مرة أخرى.',
      };
    // An 'other' failure shows its own message; an empty one falls through to the general text.
    default:
      return {
        icon: RefreshCw,
        isWarning: false,
        title: '⚠️ تنبيه',
        message: (failure.kind === 'other' && failure.message) || 'حدث خطأ غير متوقع. يرجى المحاولة مرة أخرى.',
      };
  }
}

/** Why a request could not be accepted. Its texts are Arabic in every language. */
export function RequestErrorDialog({ args: failure }: { args: AcceptFailure }) {
  const { entry } = useEntry();
  const { icon: Icon, isWarning, title, message } = useWords(failure);
  // Closes by this entry's id, not whatever lies on top.
  const close = () => navigator.close(entry.id);
  return (
    <div dir="rtl" lang="ar">
      <MessageCard icon={<Icon />} tone={isWarning ? 'accent' : 'error'} title={title} message={message}>
        {failure.kind === 'paymentDue' && (
          <>
            <p className="rounded-12 border-1 border-accent/28 bg-accent/12 p-12 text-12">
              📌 يرجى شحن محفظتك بالمبلغ المطلوب ثم قبول الطلب مرة أخرى.
            </p>
            <CustomButton
              label="شحن المحفظة"
              onPress={() => {
                // Closed first, so that coming back from the wallet doesn't lead to the old
                // failure.
                close();
                void navigator.push(walletRoute, undefined);
              }}
            />
          </>
        )}
        <CustomButton tone="outline" label="الإغلاق" onPress={close} />
      </MessageCard>
    </div>
  );
}
