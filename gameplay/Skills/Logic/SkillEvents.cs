using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>An entity begins to use a skill, or ends it.</summary>
[RegisterMessageBroker]
public readonly record struct PlaySkillEvent(ZEntity Entity, int SkillEffectId, bool IsPlay);

/// <summary>An entity does not show its skill any more.</summary>
[RegisterMessageBroker]
public readonly record struct EndSkillEvent(ZEntity Entity, int SkillId);

/// <summary>The server moves a skill that it leads to another stage.</summary>
[RegisterMessageBroker]
public readonly record struct ListenServerSkillEvent(ZEntity Entity, int SkillUuid, int NextStage);

/// <summary>The player begins or ends a stage that takes its time.</summary>
[RegisterMessageBroker]
public readonly record struct PlayerSingGuideEvent(bool IsEnd);

/// <summary>The same for others.</summary>
[RegisterMessageBroker]
public readonly record struct OtherSingGuideEvent(ZEntity Entity, bool IsEnd);
