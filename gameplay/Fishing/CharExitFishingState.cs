using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Somebody else fishes no more.</summary>
[RegisterMessageBroker]
public readonly record struct CharExitFishingState(ZEntity Entity);
