using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>A number is to be seen over somebody.</summary>
[RegisterMessageBroker]
public readonly record struct HudDamageEvent(ZEntity Target, HudEventDamageData DamageData);
