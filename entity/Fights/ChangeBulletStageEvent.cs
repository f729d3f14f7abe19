using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>The server moves a bullet to another stage.</summary>
[RegisterMessageBroker]
public readonly record struct ChangeBulletStageEvent(ZEntity Entity, int StageId);
