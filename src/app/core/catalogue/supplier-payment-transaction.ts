/*
 * Describes the requests that list transactions and view, download or mail a receipt. All are GETs
 * to the 'payment' family, which `group` makes 'plain'.
 */
import { group } from './group';

/**
 * Viewing and downloading a receipt share an address; `returnType: 'text'` sets the download
 * apart.
 */
export const SUPPLIER_PAYMENT_TRANSACTION = group({
  GET_ALL_TRANSACTION: {
    url: '/payment/transactions',
    reqType: 'get',
    serviceType: 'payment',
    gaEvent: { category: 'Transaction', action: 'Get_List' },
  },
  GET_TRANSACTION_RECEIPT: {
    url: '/payment/transactions/receipt',
    reqType: 'get',
    serviceType: 'payment',
    gaEvent: { category: 'Transaction', action: 'View_Receipt' },
  },
  DOWNLOAD_TRANSACTION_RECEIPT: {
    url: '/payment/transactions/receipt',
    reqType: 'get',
    serviceType: 'payment',
    returnType: 'text',
    mockUrl: 'assets/mock/supplierDash/paymentReceipt.txt',
    gaEvent: { category: 'Transaction', action: 'Download_Receipt' },
  },
  SEND_TRANSACTION_RECEIPT: {
    url: '/payment/transactions/sendMail',
    reqType: 'get',
    serviceType: 'payment',
    gaEvent: { category: 'Transaction', action: 'Send_Receipt' },
  },
});
