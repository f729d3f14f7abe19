using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>The server ends an entity's skill or moves it to another stage.</summary>
[RegisterMessageBroker]
public readonly record struct ForceChangeSkillEvent(bool IsEndSkill, ZEntity? Entity, int SkillUuid, int CurStage = 0, int NextStage = 0);
