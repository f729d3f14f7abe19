/*
 * Starts, shows and stops passive skills on server messages. For the player, Run creates a logic
 * block whose callbacks show each stage, look for hits and report the end of the stage to the
 * server; for others only the stage itself is played. passiveSkillDict_ holds the player's running
 * blocks by uuid, and the callbacks rely on it. TellOwned copies its skill ids into an attribute
 * after changes.
 */
using DAraz.Interface;
using DAraz.Pool.Collections;
using Orvex.Util;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Skills that come by themselves. The player's own client carries his out; of others only the stages are shown.</summary>
public sealed class PassiveSkillComp : ZComponent, ISceneLifecycle
{
    const string UuidParameter = "passiveSkillUuid";

    /// <summary>
    /// The last StagePlayNum seen for each uuid, used only for entities other than the player.
    /// </summary>
    readonly Dictionary<int, int> passiveSkillStageCounters_ = [];
    /// <summary>
    /// BlockUid tells a running block from an earlier one with the same uuid; Place is kept for the
    /// stages that follow.
    /// </summary>
    readonly Dictionary<int, (int BlockUid, int SkillId, Vector3 Place)> passiveSkillDict_ = [];
    readonly Func<ZEntity> getHost_;

    public PassiveSkillComp() => getHost_ = () => Host;

    public override bool CheckValid() => Host.SourceType == EEntitySourceType.EntitySourceServer;

    public override void OnCreate() => passiveSkillStageCounters_.Clear();

    public override void OnDestroy() => passiveSkillDict_.Clear();

    public void OnPassiveSkillPlay(IEnumerable<PassiveSkillInfo> infos)
    {
        foreach (var info in infos)
        {
            var effectId = ZBattleUtils.GetSkillEffectId(info.SkillId, info.SkillLevel, null);
            // A message without a position gives the zero vector.
            var place = info.TarPos is { } at ? new Vector3(at.X, at.Y, at.Z) : Vector3.Zero;
            if (Host.IsPlayer)
                Run(info, effectId, place);
            else if (IsNews(info))
                Host.Skill?.PlayPassiveSkillStage(info.Uuid, effectId, info.SkillStage, Vector2.Zero, place);
        }
    }

    public void OnPassiveSkillStop(SeqPassiveSkillEndInfo info)
    {
        // A uuid that is not in the dictionary has no block here, so only its shown stage is
        // stopped.
        foreach (var uuid in info.Uuids)
            if (passiveSkillDict_.TryGetValue((int)uuid, out var running))
                Host.FireEvent(EEventLocalType.RemoveBattleLogicBlock, running.BlockUid);
            else
                Host.Skill?.PassiveSkillStop((int)uuid);
    }

    public void OnLeaveScene()
    {
        // Goes through a copy, because the end of a block can lead to passiveLogicStop, which
        // removes entries from the dictionary.
        foreach (var (_, running) in passiveSkillDict_.ToArray())
            Host.FireEvent(EEventLocalType.RemoveBattleLogicBlock, running.BlockUid);
        passiveSkillDict_.Clear();
        TellOwned();
    }

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    /// <summary>A stage counts anew only if its number has fallen.</summary>
    bool IsNews(PassiveSkillInfo info)
    {
        var isKnown = passiveSkillStageCounters_.TryGetValue(info.Uuid, out var before);
        // Stored even if it is no news, so the next message is compared with the last one and not
        // with the highest. After 1, 2, 3 and 1, only the first and the last are played.
        passiveSkillStageCounters_[info.Uuid] = info.StagePlayNum;
        return !isKnown || info.StagePlayNum < before;
    }

    void Run(PassiveSkillInfo info, int effectId, Vector3 place)
    {
        // One that is told again begins again.
        if (passiveSkillDict_.TryGetValue(info.Uuid, out var running))
            Host.BattleLogicMgr.RemoveLogic(running.BlockUid);
        if (Host.BattleLogicMgr.CreateAutoLogic(effectId, EBattleDataType.ESkill, getHost_, false) is not { } block)
            return;
        var data = block.BlockData;
        data.CustomData.Set(UuidParameter, info.Uuid);
        (data.HitOwnerData, data.IsPassive, data.Uuid, data.OnLogicStop) = (new(info.SkillId, info.SkillLevel, info.Uuid, 0), true, info.Uuid, passiveLogicStop);
        (block.StageData.OnStageEnter, block.StageData.OnStageUpdate, block.StageData.OnStageExit) = (passiveStageEnter, passiveStageUpdate, passiveStageExit);
        // Must be there before block.Run: passiveStageEnter takes Place from this entry and would
        // otherwise get the zero vector.
        passiveSkillDict_[info.Uuid] = (block.BlockUid, info.SkillId, place);
        TellOwned();
        block.Run(0);
    }

    void passiveStageEnter(LogicRuntimeBlock block)
    {
        var data = block.BlockData;
        // A speed of zero or less, or none, counts as the usual pace of 1.
        data.TimeFactor = ZBattleUtils.GetSkillSpeed(ZEntityMgr.Instance.PlayerEnt, data.HitOwnerData.Id, block.StageData.CurStageInfo?.LogicData.StageLogicInfo) is > 0 and var speed ? speed : 1;
        // The entity's own factor is changed only in the default state; in others the stage keeps
        // its pace just in the block.
        if (Host.StateMachine.CurrentState == EActorState.ActorStateDefault)
            Host.SetAttrSkillStageTimeFactor(data.TimeFactor);
        Host.Skill?.PlayPassiveSkillStage(data.Uuid, data.LogicDataId, block.StageData.StageIdx, Vector2.Zero, passiveSkillDict_.GetValueOrDefault(data.Uuid).Place);
    }

    void passiveStageUpdate(LogicRuntimeBlock block, float dt)
    {
        var hits = block.StageData.CurStageInfo!.EventData.HitDataList;
        // A bonus of 0.2 makes the hit range 1.2 times as large.
        var scale = 1 + ZBattleUtils.Bonus(Host, ETempAttrEffectType.TempAttrSkillHitRange, block.BlockData.HitOwnerData.Id);
        // Each hit of the stage is tested in every update, with the seconds since the stage began.
        // The times are subtracted as doubles and only then made a float, which keeps small steps
        // exact.
        for (var i = 0; i < hits.Count; i++)
            ZHitMgr.Instance.DetectHit(Host, EDamageSource.EDamageSourceSkill, ref block.BlockData.HitOwnerData, hits[i], out _, Vector3.Zero,
                (float)(ZTimeUtils.FrameTime - block.StageData.BeginTime), scale, 1, true, true);
    }

    void passiveStageExit(LogicRuntimeBlock block)
    {
        ZHitMgr.Instance.ClearHitStatistics(Host.Uuid + block.BlockData.HitOwnerData.Id);
        Host.SetAttrSkillStageTimeFactor(1);
        // The static lambda captures nothing; it gets the block as an argument.
        FightReports.Send(block, static (server, block) => server.ClientStageEnd(block.StageData.StageIdx, block.BlockData.NextStageIdx, ZServerTime.Instance.GetServerTime(),
            block.BlockData.BeforePassConditionGroupId, block.BlockData.Uuid, block.BlockData.BeforePassTriggerIdx));
    }

    void passiveLogicStop(LogicRuntimeBlock block)
    {
        // When a skill is told again, the old block may stop after the new one is stored under the
        // same uuid. Comparing BlockUid keeps the old one from removing the new entry.
        if (!passiveSkillDict_.TryGetValue(block.BlockData.Uuid, out var running) || running.BlockUid != block.BlockUid)
            return;
        Host.Skill?.PassiveSkillStop(block.BlockData.Uuid);
        passiveSkillDict_.Remove(block.BlockData.Uuid);
        TellOwned();
    }

    /// <summary>
    /// Builds the whole list anew, so it must be called after the dictionary has changed. A skill
    /// that runs under two uuids is listed twice.
    /// </summary>
    void TellOwned()
    {
        var owned = ZList<int>.Rent();
        foreach (var (_, running) in passiveSkillDict_)
            owned.Add(running.SkillId);
        Host.SetAttr(EAttrLocalType.EOwnedPassiveSkillList, owned);
        owned.Recycle();
    }
}
