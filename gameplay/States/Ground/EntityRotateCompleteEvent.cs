using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>An entity that turned on the spot now faces where it was to face.</summary>
[RegisterMessageBroker]
public readonly record struct EntityRotateCompleteEvent(ZEntity Entity);
