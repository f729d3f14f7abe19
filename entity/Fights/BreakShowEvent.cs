using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Somebody's guard has been broken.</summary>
[RegisterMessageBroker]
public readonly record struct BreakShowEvent(ZEntity Target);
