/*
 * Tests that broken skill data does not stop the player. The first test replaces the logic of the
 * blow with a damaged one, uses it three times, and expects the default state after each use, few
 * errors, and a player who can still walk. The second learns a skill that no table has and tries
 * to use it.
 */
using Data.Tests;
using Orvex.ZGame;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>Whatever is wrong with a skill: it is told no more than once a use, and the player goes on.</summary>
[Collection(nameof(Yard))]
public sealed class DamagedSkillTests
{
    const int Uses = 3;
    /// <summary>
    /// Cases whose fault lies elsewhere end their stage by this timer, after 0.3 seconds, well
    /// within the 1.1 that a use is given.
    /// </summary>
    const string Ends = """{ "on": ["Timer", 0.3], "do": ["StopStage"] }""";

    [Theory]
    [InlineData("no stages", "[]")]
    [InlineData("no such stage", """[{ "triggers": [{ "on": "StageBegin", "do": [["SetNextStageId", 7], "StopStage"] }] }]""")]
    [InlineData("no number", $$"""[{ "events": [{ "Hit": { "beginTime": "soon", "p1": "far" } }], "triggers": [{{Ends}}] }]""")]
    [InlineData("no speed", $$"""[{ "events": [{ "MotionLinear": { "duration": 0.2, "speedZ": "NaN" } }], "triggers": [{{Ends}}] }]""")]
    [InlineData("no curve", $$"""[{ "events": [{ "MotionCurve": { "duration": 0.2, "curveName": "nowhere" } }], "triggers": [{{Ends}}] }]""")]
    public void The_player_goes_on_after(string what, string stages)
    {
        using var fight = new FightYard();
        fight.AddSolidMonster(new(0, Yard.Ground, 1.5f));
        // The logic that FightYard loaded is dropped first, so that the damaged one takes its
        // place.
        ZBattleDataMgr.Instance.UnInit();
        ZBattleDataMgr.Instance.Take(FightYard.Logic($$"""{ "value": { "skills": { "110101": {{stages}} } } }"""));
        var errors = LoggedErrors.During(() =>
        {
            for (var i = 0; i < Uses; i++)
            {
                FightYard.Press(FightYard.BlowSlot);
                fight.Go(default, 0.1f, 60);
                FightYard.Release(FightYard.BlowSlot);
                fight.Go(default, 1, 60);
                Assert.True(fight.State == EActorState.ActorStateDefault, $"{what}: {fight.State}");
            }
        });
        // One error per use is the limit, so an error repeated on each frame would fail here.
        Assert.True(errors.Length <= Uses, what + ": " + string.Join('\n', errors));
        var place = fight.Ground.Position;
        fight.Go(new(0, -1), 1, 60);
        // Walking for a second must move the player, but a broken speed must not have flung him
        // away either.
        Assert.InRange((fight.Ground.Position - place).Length, 1, 10);
    }

    [Fact]
    public void Skills_that_no_table_knows_are_not_used()
    {
        using var fight = new FightYard();
        var errors = LoggedErrors.During(() => fight.Learn(FightYard.Blows, 99999));
        // What is learned and what can be used are told apart.
        Assert.Equal(2, errors.Length);
        // The slot held a working bolt until now; the press below therefore asks for the unknown
        // skill.
        SkillControlDataMgr.Instance.OnSkillSlotChange(FightYard.BoltSlot, 99999);
        FightYard.Press(FightYard.BoltSlot);
        fight.Go(default, 0.3f, 60);
        FightYard.Release(FightYard.BoltSlot);
        Assert.Equal(EActorState.ActorStateDefault, fight.State);
    }
}
