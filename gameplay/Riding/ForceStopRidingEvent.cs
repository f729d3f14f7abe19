using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>A character gets off at once, before the server has answered.</summary>
[RegisterMessageBroker]
public readonly record struct ForceStopRidingEvent(ZEntity Entity);
