using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>An entity can be used by now, or no longer.</summary>
[RegisterMessageBroker]
public readonly record struct OnValidChangeEvent(ZEntity Target, bool IsValid);
