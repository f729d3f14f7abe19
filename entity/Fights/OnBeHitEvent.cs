using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>An entity was hit.</summary>
[RegisterMessageBroker]
public readonly record struct OnBeHitEvent(ZEntity Entity, DamageEventData EventData);
