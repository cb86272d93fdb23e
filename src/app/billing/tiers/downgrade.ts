import type { WritableSignal } from '@angular/core';
import { CompanyTierDetail } from './company-plan';

/** A smaller plan to be requested: the company's current plan, and the server's answer about the new one. */
export interface TierManagementDetail extends Partial<CompanyTierDetail> {
  requestedTierCode: string;
  supplierOid: string;
  /** The minimum number of health systems that the company has to give up. */
  idnsToBeEliminated?: number;
  /** The number of health systems that the smaller plan allows. */
  maxIDNCount?: number;
}

/** The server's answer about a smaller plan for the company. */
export interface PlanValidation extends Partial<TierManagementDetail> {
  /** Whether the smaller plan has room for all the company's health systems. */
  skipIdnElimination?: boolean;
}

/** A health system with which representatives of the company have paid relationships. */
export interface ActiveIdnEntry {
  customerOid: string;
  /** May contain HTML. */
  customerName: string;
  /** The number of these representatives. */
  repsCount: number;
  /** The id of the company's relationship with the health system. */
  vcOid: string;
}

/** How many health systems the company has now. */
export function healthSystemCount({ idnsToBeEliminated, maxIDNCount }: TierManagementDetail): number {
  return (idnsToBeEliminated ?? 0) + (maxIDNCount ?? 0);
}

/** Whether the company gives up enough health systems for the smaller plan. */
export function isEnough(count: number, { idnsToBeEliminated }: TierManagementDetail): boolean {
  return count >= Math.max(idnsToBeEliminated ?? 0, 1);
}

/** What the page for choosing health systems to give up passes on to the page that confirms the choice. */
export interface EliminatedIdns {
  tierManagementDetail: TierManagementDetail;
  /** Both pages share this signal, so a health system removed on one is unchecked on the other. */
  selectedIDNsList: WritableSignal<readonly ActiveIdnEntry[]>;
  /** The number of health systems on all pages of the list. */
  totalNoOfRecords: number;
}
