import type { WritableSignal } from '@angular/core';
import { CompanyTierDetail } from './company-plan';

/** A smaller plan on its way to being asked for: the company's plan, and what the server says of the other one. */
export interface TierManagementDetail extends Partial<CompanyTierDetail> {
  requestedTierCode: string;
  supplierOid: string;
  /** How many health systems the company has to give up at least. */
  idnsToBeEliminated?: number;
  /** With how many the smaller plan leaves it. */
  maxIDNCount?: number;
}

/** What the server says of a smaller plan for the company. */
export interface PlanValidation extends Partial<TierManagementDetail> {
  /** There is room in it for all the company's health systems. */
  skipIdnElimination?: boolean;
}

/** A health system with which representatives of the company have paid relationships. */
export interface ActiveIdnEntry {
  customerOid: string;
  /** May hold markup. */
  customerName: string;
  /** How many representatives that are. */
  repsCount: number;
  /** The company's relationship with it. */
  vcOid: string;
}

/** How many health systems the company has now. */
export function healthSystemCount({ idnsToBeEliminated, maxIDNCount }: TierManagementDetail): number {
  return (idnsToBeEliminated ?? 0) + (maxIDNCount ?? 0);
}

/** Whether giving up so many makes room for the smaller plan. */
export function isEnough(count: number, { idnsToBeEliminated }: TierManagementDetail): boolean {
  return count >= Math.max(idnsToBeEliminated ?? 0, 1);
}

/** What the choice of health systems to give up hands to its confirmation. */
export interface EliminatedIdns {
  tierManagementDetail: TierManagementDetail;
  /** The choice itself: what is taken out of it there, is out of it here. */
  selectedIDNsList: WritableSignal<readonly ActiveIdnEntry[]>;
  /** How many health systems the list has on all its pages. */
  totalNoOfRecords: number;
}
