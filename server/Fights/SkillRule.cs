namespace VexorServer.Fights;

/// <param name="Cooldown">seconds</param>
/// <param name="Store">how often it can be used in a row</param>
/// <param name="Range">how far it strikes, in metres</param>
/// <param name="Reach">from how near monsters use it</param>
sealed record SkillRule(int Id, int EffectId, float Cooldown, int Store, float Range, float Reach, SkillLogic Logic);
