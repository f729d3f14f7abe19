using Orvex.ZGame.DI;

namespace Orvex.ZGame.Home;

/// <summary>Somebody begins to edit a home, or stops. Then both ids are 0.</summary>
[RegisterMessageBroker]
public readonly record struct EnterEditStateMessage(long HomeId, int LandId, bool IsEnter);
