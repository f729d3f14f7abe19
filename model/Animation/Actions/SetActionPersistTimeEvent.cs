using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Holds an action at a time in seconds, or lets it go on with a negative one.</summary>
[RegisterMessageBroker]
public readonly record struct SetActionPersistTimeEvent(ZModel? Model, float PersistTime);
