/** With which a conversation begins. */
export interface FirstQuestion {
  userPrompt: string;
  /** One that the landing offered, or the user's own. */
  type: 'predefinedPrompt' | 'userPrompt';
}
