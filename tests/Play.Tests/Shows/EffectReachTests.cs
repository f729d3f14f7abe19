/*
 * Plays the same stage of a skill twice and compares how wide its effect becomes. The player gets
 * an attribute that widens the reach of one skill; the effect must grow while that skill runs and
 * keep its own size while another does. Width starts the stage, waits for the new effect and reads
 * its scale.
 */
using DAraz.Pool.Collections;
using Orvex;
using Orvex.ZEffect;
using Orvex.ZGame;
using Zproto;

namespace Play.Tests.Shows;

[Collection(nameof(RunningGame))]
public sealed class EffectReachTests
{
    const int Skill = 1101, Blow = 110101;

    /// <summary>The server may still speak of the skill before.</summary>
    [Fact]
    public void Effects_are_as_wide_as_the_skill_reaches_that_runs()
    {
        using var stage = new Stage().Player();
        stage.Until(() => stage.Me.Model!.Loaded);
        var records = ZList<ShowDataBase>.Rent();
        Assert.True(ZBattleDataMgr.Instance.TryGetShowDataCore(Blow, EBattleDataType.ESkill, out var show) && show.TryGetShowDataList(stage.Me.Uuid, EShowDataAssetType.EEffect, records));
        var slash = records.OfType<EffectData>().First(record => record.BaseShare.isAttack).Share;
        // The list goes back to the pool; the record taken from it stays in use.
        ZList<ShowDataBase>.Return(ref records!);
        var reach = ZDictionary<ETempAttrType, ZList<TempAttrInfo>>.Rent();
        reach.Add(ETempAttrType.TempAttrSkill, ZList<TempAttrInfo>.Rent());
        // 5000 adds a half to the reach of this skill, hence the factor 1.5 below.
        reach[ETempAttrType.TempAttrSkill].Add(new() { Param = [Skill], Value = 5000 });
        stage.Me.GetTempAttrTypeDict()!.Add(ETempAttrEffectType.TempAttrSkillHitRange, reach);
        slash.canScale = true;
        try
        {
            Assert.Equal((slash.scale.X * 1.5f, slash.scale.X), (Width(Skill), Width(Skill + 1)));
        }
        finally
        {
            // The record belongs to the game's shared data, so later tests would see the change.
            slash.canScale = false;
        }

        float Width(int running)
        {
            stage.Me.PureComponents.Get<LocalSkillComponent>().SkillId = running;
            // Effects that exist already are remembered, so that the one found below is new.
            var before = ZEffectManager.Instance.EffectDict!.Keys.ToHashSet();
            stage.Me.Skill!.PlaySkillStage(Blow, 0, running, default, false, default);
            EffectContext? seen = null;
            stage.Until(() => (seen = ZEffectManager.Instance.EffectDict!.FirstOrDefault(effect => !before.Contains(effect.Key)).Value?.Context) != null);
            return seen!.Scale.X;
        }
    }
}
