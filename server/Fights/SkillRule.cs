namespace VexorServer.Fights;

/// <param name="Pause">seconds from one use to the next</param>
/// <param name="Store">how often it can be used in a row</param>
/// <param name="Recovery">seconds after which a use comes back into the store</param>
/// <param name="Range">how far it strikes, in metres</param>
/// <param name="Reach">from how near monsters use it</param>
/// <param name="Cost">energy that it takes of players</param>
sealed record SkillRule(int Id, int EffectId, float Pause, int Store, float Recovery, float Range, float Reach, int Cost, SkillLogic Logic);
