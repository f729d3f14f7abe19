using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>A monster grows more or less suspicious.</summary>
[RegisterMessageBroker]
public readonly record struct OnAlertChange(ZEntity Target);
