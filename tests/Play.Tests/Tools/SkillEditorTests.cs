/*
 * Checks two orderings and one removal that skills depend on: states and events sort by index or
 * time, and a weapon loses just the parts it is told to lose. The weapon test clears leftovers
 * first and cleans up last.
 */
using Magic;
using VeltEngine;

namespace Play.Tests.Tools;

/// <summary>What the editor of skills keeps.</summary>
[Collection(nameof(RunningGame))]
public sealed class SkillEditorTests
{
    [Fact]
    public void Timelines_and_events_lie_in_their_order()
    {
        Assert.Equal([1, 2, 3], new SkillState[] { new() { index = 3 }, new() { index = 1 }, new() { index = 2 } }.Order().Select(skill => skill.index));
        Assert.Equal([1, 2, 3], new BulletState[] { new() { index = 3 }, new() { index = 1 }, new() { index = 2 } }.Order().Select(bullet => bullet.index));
        // double.CompareTo places NaN below every number, so an event without a proper time sorts
        // before 0.5.
        Assert.Equal([double.NaN, 0.5, 2], new EventDataServer[] { new() { time = 2 }, new() { time = double.NaN }, new() { time = 0.5 } }.Order().Select(e => e.time));
        Assert.Equal("比较异常", Assert.ThrowsAny<Exception>(() => new SkillState().CompareTo(null)).Message);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void Only_the_weapon_that_is_meant_is_destroyed(bool first, bool second)
    {
        var weapon = new Weapon();
        weapon.Destroy(true, true);
        var (sword, shield) = (new Scenode("sword"), new Scenode("shield"));
        weapon.SetWeapon(sword, false);
        weapon.SetWeapon(shield, true);
        // The second round meets parts that are already destroyed and must leave the other one
        // alone.
        for (var again = 0; again < 2; again++)
            weapon.Destroy(first, second);
        // A destroyed Scenode converts to false, so (true, false) expects (false, true): sword
        // gone, shield kept.
        Assert.Equal((!first, !second), ((bool)sword, (bool)shield));
        weapon.Destroy(true, true);
    }
}
