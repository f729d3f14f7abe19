using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Somebody shows a feeling.</summary>
[RegisterMessageBroker]
public readonly record struct OnHudCharEmote(ZEntity Target, int EmoteId);
