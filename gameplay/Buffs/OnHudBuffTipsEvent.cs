using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>A buff is to be announced over somebody.</summary>
[RegisterMessageBroker]
public readonly record struct OnHudBuffTipsEvent(ZEntity Target, OnHudBuffTipsData BuffTipsData);
