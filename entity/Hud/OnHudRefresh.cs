using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>What is shown over the entity has to be made anew.</summary>
[RegisterMessageBroker]
public readonly record struct OnHudRefresh(ZEntity? Target);
