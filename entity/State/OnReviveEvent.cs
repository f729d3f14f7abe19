using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>A character died, came back to life, or comes closer to it.</summary>
[RegisterMessageBroker]
public readonly record struct OnReviveEvent(ZEntity? Target, bool IsDead);
