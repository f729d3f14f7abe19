using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>What grows in a piece of a home has changed.</summary>
[RegisterMessageBroker]
public readonly record struct OnHouseItemEvent(ZEntity? Target);
