using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Somebody else begins to fish.</summary>
[RegisterMessageBroker]
public readonly record struct CharEnterFishingState(ZEntity Entity);
