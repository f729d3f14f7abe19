/*
 * Published without data when PlayerCtrlHomelandEdit leaves editing for another state.
 */
using Orvex.ZGame.DI;

[RegisterMessageBroker]
public readonly record struct PlayerExitHomelandEditState;
