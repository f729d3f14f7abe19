using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>A villager has another sign of a quest; none with an empty one.</summary>
[RegisterMessageBroker]
public readonly record struct OnQuestIconEvent(ZEntity? Target, string? Icon);
