using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Somebody deals with somebody or something.</summary>
[RegisterMessageBroker]
public readonly record struct EnterStateInteraction(ZEntity Entity);
