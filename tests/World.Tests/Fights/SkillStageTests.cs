/*
 * Runs skills whose stages are written as JSON in the test itself. Use builds the yard, sets a
 * target if there is one, replaces the battle data and presses the blow key, so the first stage
 * runs when it returns. The tests then let frames pass and check the stage or the way covered.
 */
using Orvex.ZGame;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>What the stages of a skill make of the player's button, and of his target.</summary>
[Collection(nameof(Yard))]
public sealed class SkillStageTests
{
    /// <summary>How far the two reach.</summary>
    const float Bodies = 0.35f;

    const string End = """{ "triggers": [{ "on": ["Timer", 0.5], "do": ["StopStage"] }] }""";

    [Theory]
    [InlineData(0.2f, 2)]
    [InlineData(0.7f, 1)]
    public void A_skill_gathers_strength_while_its_button_is_held(float seconds, int expected)
    {
        // Stage 0 looks every 0.05 seconds: held for 0.5 it goes to stage 1, let go earlier to
        // stage 2. After 0.2 seconds of holding the result is 2, after 0.7 it is 1. Both later
        // stages last 0.5 seconds, so one more second ends the skill.
        using var fight = Use($$"""
            { "triggers": [{ "on": ["Timer", 0.05, -1], "if": [["PressTime", 1, ">=", 0.5]], "do": [["SetNextStageId", 1], "StopStage"],
                "else": { "if": ["IsBtnUp"], "do": [["SetNextStageId", 2], "StopStage"] } }] }, {{End}}, {{End}}
            """);
        fight.Go(default, seconds, 60);
        FightYard.Release(FightYard.BlowSlot);
        fight.Go(default, 0.1f, 60);
        Assert.Equal((EActorState.ActorStateSkill, expected), (fight.State, fight.Player.GetSkillValue().SkillStage));
        fight.Go(default, 1, 60);
        Assert.Equal(EActorState.ActorStateDefault, fight.State);
    }

    /// <summary>It takes as long for any way, unless it would be too fast.</summary>
    [Theory]
    [InlineData(0, 4, 0, 4 - Bodies)]
    [InlineData(-3, 4, 0, 5 - Bodies)]
    [InlineData(0, 6, 6, 3)]
    public void A_leap_ends_before_the_target(float x, float z, float mostSpeed, float expected)
    {
        using var fight = Use($$"""
            { "events": [{ "MotionLinear": { "EMotionTargetType": "MotionTargetTargetPos", "duration": 0.5, "maxSpeedZ": {{mostSpeed}} } }],
                "triggers": [{ "on": ["Timer", 0.8], "do": ["StopStage"] }] }
            """, new(x, Yard.Ground, z));
        // At 0.7 seconds the leap of 0.5 is over and the stage, which stops at 0.8, still runs.
        // For (-3, 4) the distance is 5, less 0.35 for the bodies. A limit of 6 allows 6 * 0.5 = 3
        // instead of 5.65; a limit of 0 doesn't slow him.
        fight.Go(default, 0.7f, 60);
        var way = fight.Ground.Position - new Vector3(0, Yard.Ground, 0);
        Assert.Equal(expected, way.Length, 0.05f);
        Assert.InRange(Vector3.Angle(way, new(x, 0, z)), 0, 1);
    }

    /// <param name="stages">of the blow, which begins at once</param>
    static FightYard Use(string stages, Vector3? monster = null)
    {
        // The caller disposes the yard. The data is exchanged only after the yard is built, and
        // the key comes last, because the blow needs both its target and the new stages when it
        // begins.
        var fight = new FightYard();
        if (monster is { } place)
        {
            fight.AddSolidMonster(place);
            fight.Player.SetAttrTargetId(100);
            fight.Player.SetAttrIsLock(true);
        }
        ZBattleDataMgr.Instance.UnInit();
        // Clearing the cache as well keeps logic made from the former data from being used for the
        // blow.
        ZLogicCache.Instance.Clear();
        ZBattleDataMgr.Instance.Take(FightYard.Logic($$"""{ "value": { "skills": { "110101": [{{stages}}] } } }"""));
        FightYard.Press(FightYard.BlowSlot);
        return fight;
    }
}
