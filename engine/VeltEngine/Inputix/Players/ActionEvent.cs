/*
 * Carries what a player's delegates are told about one action.
 */
namespace Inputix;

public readonly record struct ActionEvent(int Player, int Action, ActionEventKind Type, float Value);
