using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>What the hits of one skill did to an entity together.</summary>
[RegisterMessageBroker]
public readonly record struct OnDamageTotalEvent(ZEntity Target, long Damage);
