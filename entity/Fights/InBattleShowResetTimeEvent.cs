using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>The entity stays in its battle stance for the whole time again.</summary>
[RegisterMessageBroker]
public readonly record struct InBattleShowResetTimeEvent(ZEntity Entity);
