using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>The player leaves a scene. Its components have been told, its model has not.</summary>
[RegisterMessageBroker]
public readonly record struct EntityOnLeaveSceneEvent(ZEntity Entity);
