import { DeclarationStatement } from '../../badging/issuing/badge-answer';
import { DeclarationAnswer } from '../../badging/issuing/badge-form';

/** A statement, and whether it begins a section. */
export interface OrderedStatement extends DeclarationStatement {
  isFirst: boolean;
}

const ranks = ['CUSTOMER', 'LOCATION', 'DEPARTMENT'];
/** Unknown sections come last. */
const rank = (section: string) => ranks.indexOf(section) + 1 || ranks.length + 1;

/** Sorts the statements from those of the whole health system down to those of the department. */
export function statementsInOrder(sections: Record<string, readonly DeclarationStatement[]>): OrderedStatement[] {
  return Object.keys(sections)
    .sort((a, b) => rank(a) - rank(b))
    .flatMap((section) => sections[section]!.map((statement, index) => ({ ...statement, isFirst: index === 0 })));
}

/** The answers to statements, one for each id. */
export function declarationAnswers(
  statements: readonly DeclarationStatement[],
  choices: readonly (boolean | undefined)[],
): DeclarationAnswer[] {
  const answers = statements.map(({ id, question, entityType }, index): [string, DeclarationAnswer] => [
    id,
    { id, question, answer: choices[index] ? 'yes' : 'no', hierarchy: entityType },
  ]);
  return [...new Map(answers).values()];
}
