/*
 * Runs the progress bar of skills that are sung or channelled. A start event goes through
 * calculateSingGuide, which takes length, direction and type from the skill's SingOrGuideTime, and
 * the result is stored with SetSingGuide. Tick then adds the frame time until the bar is full and
 * resets it; an end event or the end of the skill does so earlier through endSingGuide. A MaxValue
 * of 0 means that there is no bar.
 */
using Halvor;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;
using Zproto;

namespace Orvex.ZGame;

using EStageType = Zproto.EStageType;

/// <summary>Fills a bar while an entity sings or channels.</summary>
[RegisterService]
public sealed class SingGuideSystem : ZSystemBase, ITickable
{
    readonly IPureEntityQuery<SingGuideComponent> query_;

    public SingGuideSystem(IPureEntityQuery<SingGuideComponent> query, ISubscriber<EndSkillEvent> skillEnds, ISubscriber<OtherSingGuideEvent> others, ISubscriber<PlayerSingGuideEvent> players)
    {
        query_ = query;
        // Clears what the component held before, so that no old bar goes on filling.
        query.Subscribe<AfterCreateLegacyComponentEvent>(static created => created.Entity.PureComponents.Get<SingGuideComponent>() = default).DisposeWith(this);
        query.Subscribe<PureComponentChangedEvent<SingGuideComponent>>(static change => GlobalBroker.GetPublisher<OnHudRefresh>().Publish(new(change.Aspect.Entity as ZEntity))).DisposeWith(this);
        skillEnds.Subscribe(static e => endSingGuide(e.Entity, e.SkillId)).DisposeWith(this);
        others.Subscribe(otherSingGuideEvent).DisposeWith(this);
        players.Subscribe(playerSingGuideEvent).DisposeWith(this);
    }

    /// <summary>
    /// The first number of the first row. A missing or empty table gives 0, which callers take as
    /// no bar.
    /// </summary>
    public static float GetTotalSingDuration(int skillId) => TimesOf(skillId) is { Length: > 0 } times && times[0].Length > 0 ? times[0][0] : 0;

    /// <summary>
    /// Starts at the second row, and a later row overwrites an earlier one. Two numbers give the
    /// second; three give the product of the last two, so 0, 0.5, 4 gives 2. Rows of another length
    /// change nothing.
    /// </summary>
    public static float GetFirstSingDuration(int skillId)
    {
        var duration = 0f;
        if (TimesOf(skillId) is { } times)
            for (var i = 1; i < times.Length; i++)
                duration = times[i].Length switch { 2 => times[i][1], 3 => times[i][1] * times[i][2], _ => duration };
        return duration;
    }

    public void Tick()
    {
        foreach (var aspect in query_)
        {
            ref var bar = ref aspect.Entity.PureComponents.Get<SingGuideComponent>();
            if (Mathf.Approximately(bar.MaxValue, 0))
                continue;
            // Value grows whichever way the bar runs; Forward is only passed on. The cap makes a
            // full bar equal to MaxValue: 1.95 plus 0.1 with a MaxValue of 2 gives 2.
            bar.Value = MathF.Min(bar.Value + Time.DeltaTime, bar.MaxValue);
            if (bar.Value < bar.MaxValue || aspect.Entity is not ZEntity entity)
                continue;
            entity.ResetSingGuide();
            if (entity.IsPlayer)
                BattleLogicHelper.FireEventTrigger(EStageTrigger.EStageTrigger_SingingEnd, -1, null);
        }
    }

    static void playerSingGuideEvent(PlayerSingGuideEvent e)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        if (e.IsEnd)
            endSingGuide(player, player.GetSkillId());
        else if (calculateSingGuide(player, player.PureComponents.Get<SingGuideComponent>().InitValue, out var bar, out var factor))
        {
            player.SetSingGuide(bar.Value, bar.MaxValue, bar.Forward, ESingGuideType.Normal);
            // The sign carries the direction: a backward bar of skill 1200 is sent as -1200.
            CallLuaBridge.DispatchEvent(LuaEventDefine.PlayerSkillProgress, bar.Forward ? player.GetSkillId() : -player.GetSkillId(), bar.Value, bar.MaxValue, factor);
        }
    }

    static void otherSingGuideEvent(OtherSingGuideEvent e)
    {
        if (e.IsEnd)
            endSingGuide(e.Entity, e.Entity.GetSkillId());
        else if (calculateSingGuide(e.Entity, 0, out var bar, out _))
        {
            e.Entity.SetSingGuide(bar.Value, bar.MaxValue, bar.Forward, bar.Type);
            if (e.Entity.IsBoss)
                ZWorld.Instance.FireWorldEvent(EEventLocalType.BossSkillProgress, e.Entity.Uuid, e.Entity.GetSkillId(), bar.Forward, bar.MaxValue);
        }
    }

    static void endSingGuide(ZEntity entity, int skillId)
    {
        if (entity.IsPlayer)
            CallLuaBridge.DispatchEvent(LuaEventDefine.PlayerSkillEnd, false, skillId);
        else if (entity.IsBoss)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.BossSkillProgress, entity.Uuid, 0, false, 0f);
        // The "or" belongs to the pattern, so Has guards both halves, and a nonzero Value or
        // MaxValue is enough for a reset.
        if (entity.PureComponents.Has<SingGuideComponent>() && entity.PureComponents.Get<SingGuideComponent>() is { MaxValue: not 0 } or { Value: not 0 })
            entity.ResetSingGuide();
    }

    /// <param name="factor">how fast the stage plays</param>
    /// <returns>false for skills without a bar</returns>
    static bool calculateSingGuide(ZEntity entity, float initValue, out SingGuideComponent bar, out float factor)
    {
        var skill = entity.GetSkillValue();
        var stageType = ZBattleUtils.GetStageType(skill.SkillEffectId, skill.SkillStage);
        (bar, factor) = (new() { Value = initValue, MaxValue = GetTotalSingDuration(skill.SkillId) }, 1);
        // Both out values are already filled here, but callers use them only after true.
        if (Mathf.Approximately(bar.MaxValue, 0) || TimesOf(skill.SkillId) is not { } times)
            return false;
        // Singing runs forward. Other stages do so only if the first row has exactly three numbers
        // and the third is above 0.
        bar.Forward = stageType == EStageType.ESinging || times[0].Length == 3 && times[0][2] > 0;
        // Only a first row of four numbers names a type; otherwise it keeps its default.
        if (times[0].Length == 4)
            bar.Type = (ESingGuideType)times[0][3];
        if (stageType == EStageType.EGuideNormal)
            factor = entity.GetAttrSkillStageTimeFactor();
        // Singing takes its pace from GetSkillReduce and leaves the factor at 1. For other stages
        // the pace is the factor, which differs from 1 only in EGuideNormal.
        var pace = stageType == EStageType.ESinging ? ZBattleUtils.GetSkillReduce(entity, skill.SkillId, stageType) : factor;
        // Start and length shrink alike, so the filled share stays: 0.6 of 3 at a pace of 1.5
        // becomes 0.4 of 2.
        bar.Value /= pace;
        bar.MaxValue /= pace;
        return true;
    }

    static Halvor.Table.NumberTable? TimesOf(int skillId) => SkillTableBase.Rows.TryGetValue(skillId, out var row, false) ? row.SingOrGuideTime : null;
}
