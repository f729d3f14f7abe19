/*
 * Leads a boss through two fights and its death, and checks after each change of health and combat
 * state which stage the mixer has for the boss music.
 */
using Sonvex;
using Zproto;

namespace Play.Tests.Sounds;

[Collection(nameof(RunningGame))]
public sealed class BossMusicTests
{
    /// <summary>Else it would play on in the next fight with somebody else.</summary>
    [Fact]
    public void Music_of_a_hurt_boss_lasts_as_long_as_its_fight()
    {
        const int golem = 5, most = 100;
        using var stage = new Stage().Player().Monster(golem);
        var boss = stage.Others[0];
        boss.SetAttr(EAttrType.AttrMaxHp, (long)most);
        // Unhurt gives 0, hurt in a fight 1, hurt after the fight 0 again, and dead 3.
        foreach (var (fights, health, music) in ((int, long, float)[])[(1, most, 0), (1, 40, 1), (0, 40, 0), (1, 40, 1), (0, 0, 3)])
        {
            boss.SetAttr(EAttrType.AttrCombatState, fights);
            boss.SetAttr(EAttrType.AttrHp, health);
            stage.Frames(3);
            // Fight and health stand on both sides so that a failure names its case. A parameter
            // not yet set counts as 0.
            Assert.Equal((fights, health, music), (fights, health, SoundEngine.mixer.Values.Parameters.GetValueOrDefault("boss_stage")));
        }
    }
}
