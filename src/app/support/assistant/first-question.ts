/** The question that starts a conversation. */
export interface FirstQuestion {
  userPrompt: string;
  /** Whether the landing page suggested the question, or the user wrote it. */
  type: 'predefinedPrompt' | 'userPrompt';
}
