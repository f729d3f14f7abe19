/*
 * Compares by value, so two keys made from the same attacker and skill ids are equal and give the
 * same hash, as use as a dictionary key requires.
 */
namespace Orvex.ZGame;

/// <summary>Which numbers belong together.</summary>
public readonly struct HitHudKey(long attackUuid, long skillId) : IEquatable<HitHudKey>
{
    public long AttackUuid => attackUuid;

    public long SkillId => skillId;

    public override int GetHashCode() => (17 * 23 + AttackUuid.GetHashCode()) * 23 + SkillId.GetHashCode();

    public bool Equals(HitHudKey other) => AttackUuid == other.AttackUuid && SkillId == other.SkillId;

    public override bool Equals(object? other) => other is HitHudKey key && Equals(key);
}
