using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>The model shows its emote anew.</summary>
[RegisterMessageBroker]
public readonly record struct RefreshEmoteEvent(ZModel? Model);
