/*
 * Tests DamageDataMgr, which sums the damage per part while its panel is active and lists the
 * entities near the player as strings.
 */
using Orvex.ZGame;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>What a script's statistics of damage learn.</summary>
public sealed class DamageReportTests
{
    [Fact]
    public void Parts_are_counted_until_one_has_lost_nothing()
    {
        using var yard = new FightYard();
        var monster = yard.AddMonster(new(0, Yard.Ground, 5));
        var damage = SyncDamageInfo.Rent();
        (damage.AttackerUuid, damage.PartInfos) = (yard.Player.Uuid, RepeatedField<ClientHitPartInfo>.Rent());
        // The part with 0 stands between two others on purpose: counting stops there, so the 20 of
        // part 3 is not counted.
        foreach (var (id, value) in new[] { (1, 40), (2, 0), (3, 20) })
        {
            var part = ClientHitPartInfo.Rent();
            (part.PartId, part.DamageVal) = (id, value);
            damage.PartInfos.Add(part);
        }
        var reports = DamageDataMgr.Instance;
        reports.IsActiveUIPanel(true);
        reports.SetEffectData(monster.Uuid, damage, 1);
        reports.SetEffectData(monster.Uuid, damage, 1);
        // Part 1 lost 40 in each of two reports, and losses are summed as negative numbers, which
        // gives -80.
        Assert.Equal([(1, -80L)], reports.PartsDic.Select(part => (part.Key, part.Value)));
        // Activating the panel again empties the sums, even when it is active already.
        reports.IsActiveUIPanel(true);
        Assert.Empty(reports.PartsDic);
        reports.IsActiveUIPanel(false);
        SyncDamageInfo.Return(ref damage!);
    }

    [Fact]
    public void The_nearest_come_first_and_those_far_away_not_at_all()
    {
        using var yard = new FightYard();
        foreach (var (uuid, distance) in new[] { (100, 12), (101, 5), (102, 31) })
            yard.AddMonster(new(0, Yard.Ground, distance), uuid);
        // The monsters stand 12, 5 and 31 away. The last is too far, and the other two come sorted
        // by distance, not by uuid.
        Assert.Equal(["101", "100"], DamageDataMgr.GetNearEntityByType((int)EEntityType.EntMonster));
        Assert.True(DamageDataMgr.IsMonster("101"));
        Assert.False(DamageDataMgr.IsMonster("somebody"));
    }
}
