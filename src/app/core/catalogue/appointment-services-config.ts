/*
 * Declares the requests about appointments as plain data: reading lists, details, invitees and
 * permissions, and saving, deleting or managing them. Each entry joins the path and method of a
 * request with the analytics event that names it and a file with a mock answer. All of them share
 * the category "Appointments", so the action is what tells them apart in the reports and has to
 * stay unique.
 */
import { group } from './group';

/**
 * The three entries that change something use post, the others get. Two lookups of a
 * representative's user have no loading message, and GET_REP_USER_DETAILS also turns `isloading`
 * off. Only SAVE_APPOINTMENT has a `lostMessage`: when its outcome is unknown, the appointment may
 * exist already, and trying again blindly could create a second one, so the text sends the user to
 * the list first. The paths have no leading slash and, unlike those of the terms, no placeholders.
 */
export const APPOINTMENT_SERVICES_CONFIG = group({
  GET_APPOINTMENT_REPORT: {
    url: 'services/rest/secure/buyer/getAppointmentReport',
    reqType: 'get',
    loadingMessage: 'Loading Appointments...',
    gaEvent: { category: 'Appointments', action: 'Appointment_List' },
    mockUrl: 'assets/mock/providerDash/getAppointmentReport.json',
  },
  GET_USER_BY_REP: {
    url: 'services/rest/secure/vendorrep/getUserByRepOid',
    reqType: 'get',
    gaEvent: { category: 'Appointments', action: 'User_By_Rep' },
    mockUrl: 'assets/mock/providerDash/getUserByRepOid.json',
  },
  GET_REP_USER_DETAILS: {
    url: 'services/rest/secure/vendorrep/getRepUserDetails',
    reqType: 'get',
    isloading: false,
    gaEvent: { category: 'Appointments', action: 'Rep_User' },
    mockUrl: 'assets/mock/providerDash/getRepUserDetails.json',
  },
  GET_ALL_INVITEES_FOR_APPOINTMENT: {
    url: 'services/rest/secure/buyer/getAllInviteesForAppointment',
    reqType: 'get',
    loadingMessage: 'Loading Invitees for Appointment...',
    gaEvent: { category: 'Appointments', action: 'Invitees_Appointment' },
    mockUrl: 'assets/mock/providerDash/getAllInviteesForAppointment.json',
  },
  SAVE_APPOINTMENT: {
    url: 'services/rest/secure/buyer/saveAppointment',
    reqType: 'post',
    loadingMessage: 'Saving Appointment...',
    lostMessage:
      'Something went wrong, but the appointment may have been saved. Please look at the list of appointments before you try again.',
    gaEvent: { category: 'Appointments', action: 'Save_Appointment' },
    mockUrl: 'assets/mock/supplierDash/document/saveAppointment.json',
  },
  GET_APPOINTMENT_DETAILS: {
    url: 'services/rest/secure/buyer/getAppointmentDetails',
    reqType: 'get',
    loadingMessage: 'Loading Appointment Details...',
    gaEvent: { category: 'Appointments', action: 'Appointment_Details' },
    mockUrl: 'assets/mock/providerDash/getAppointmentDetails.json',
  },
  DELETE_APPOINTMENT: {
    url: 'services/rest/secure/buyer/deleteAppointment',
    reqType: 'post',
    loadingMessage: 'Please Wait...',
    gaEvent: { category: 'Appointments', action: 'Delete_Appointment' },
    mockUrl: 'assets/mock/supplierDash/document/deleteAppointment.json',
  },
  GET_APPOINTMENT_REQUEST_PERMISSION_SUMMARY: {
    url: 'services/rest/secure/common/getAppointmentReqPermissionSummary',
    reqType: 'get',
    loadingMessage: 'Loading Manage Appointments...',
    gaEvent: { category: 'Appointments', action: 'Manage_Appointments_Permission' },
    mockUrl: 'assets/mock/providerDash/getAppointmentReqPermissionSummary.json',
  },
  GET_ALL_APPOINTMENT_REQUESTS: {
    url: 'services/rest/secure/vendorrep/getAllAppointmentRequests',
    reqType: 'get',
    loadingMessage: 'Loading Manage Requests...',
    gaEvent: { category: 'Appointments', action: 'Manage_Appointments' },
    mockUrl: 'assets/mock/providerDash/getAllAppointmentRequests.json',
  },
  MANAGE_APPOINTMENT_REQUEST: {
    url: 'services/rest/secure/buyer/manageAppointmentRequests',
    reqType: 'post',
    loadingMessage: 'Please Wait...',
    gaEvent: { category: 'Appointments', action: 'Manage_Appointment_Requests' },
    mockUrl: 'assets/mock/supplierDash/document/manageAppointmentRequests.json',
  },
});
