/*
 * Copies what the server says of an entity's skill from ServerSkillComponent into
 * LocalSkillComponent, once when the component is created and again on each change that passes the
 * tests in OnAttrChanged. For the player a change also reaches PlayerCtrlComp, provided that the
 * skill state is running. Forced skill changes and silence take separate routes, to PlayerCtrlComp
 * and SkillControlDataMgr, and copy nothing.
 */
using Halvor;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Takes over which skill the server has an entity use. The player's own skills run by themselves, but for those that the server leads.
/// </summary>
[RegisterService]
public sealed class SkillSystem : ZSystemBase
{
    public SkillSystem(ISubscriber<ForceChangeSkillEvent> forcedChanges, IPureEntityQuery<ServerSkillComponent> skillQuery, IPureEntityQuery<SilentSkillComponent> silenceQuery)
    {
        forcedChanges.Subscribe(forceChangeSkill).DisposeWith(this);
        skillQuery.Subscribe<AfterCreateLegacyComponentEvent>(static created =>
        {
            if (created.Entity is ZEntity entity)
                OnAttrInit(entity);
        }).DisposeWith(this);
        skillQuery.Subscribe<PureComponentChangedEvent<ServerSkillComponent>>(static change =>
        {
            if (change.Aspect.Entity is ZEntity entity)
                OnAttrChanged(entity);
        }).DisposeWith(this);
        silenceQuery.Subscribe<PureComponentChangedEvent<SilentSkillComponent>>(static change =>
        {
            if (change.Aspect.Entity is ZEntity { IsPlayer: true })
                SkillControlDataMgr.Instance.OnSilentChange();
        }).DisposeWith(this);
    }

    /// <summary>
    /// A skill already running when the component appears is taken over whoever the entity is, and
    /// IsListenServer is left false even for the player.
    /// </summary>
    static void OnAttrInit(ZEntity entity)
    {
        if (entity.PureComponents.Get<ServerSkillComponent>().SkillId != 0)
            syncSkill(entity, false);
    }

    static void OnAttrChanged(ZEntity entity)
    {
        // The local value is read before syncSkill overwrites it, because the tests below need the
        // old IsListenServer and SkillUuid.
        var (local, server) = (entity.GetSkillValue(), entity.PureComponents.Get<ServerSkillComponent>());
        if (entity.IsPlayer)
        {
            // The player follows the server in two cases: the skill's row is marked EServer, or
            // the id is zero while the local skill was itself led by the server. The second lets
            // such a skill end, as a zero id would not do so for a skill the player runs alone.
            if (!(SkillTableBase.Rows.TryGetValue(server.SkillId, out var row, false) && row.SkillLogicCheck == (int)ESkillLogicCheckType.EServer)
                && !(local.IsListenServer && server.SkillId == 0))
                return;
            // The copy comes first, since changePlayerSkillByServer reads the uuid and stage back
            // from the local value.
            syncSkill(entity, true);
            changePlayerSkillByServer(entity);
        }
        // A stand-in of the player keeps its skill until it gets another.
        else if (!(entity is { IsBelongPlayer: true, EntType: EEntityType.EntDummy } && (server.SkillId == 0 || server.SkillUuid == local.SkillUuid)))
            syncSkill(entity, false);
    }

    /// <summary>
    /// Overwrites the local skill as a whole, so that id, uuid, stage and positions belong to the
    /// same use of a skill. The flag is stored with it and decides whether a later zero id may end
    /// the player's skill.
    /// </summary>
    static void syncSkill(ZEntity entity, bool isListenServer)
    {
        var server = entity.PureComponents.Get<ServerSkillComponent>();
        using var writer = AttrComponentUtil.GetWriter<LocalSkillComponent>(entity);
        ref var local = ref writer.Value;
        (local.SkillId, local.SkillLevel, local.SkillRemodelLevel, local.SkillUuid) = (server.SkillId, server.SkillLevel, server.SkillRemodelLevel, server.SkillUuid);
        (local.SkillStage, local.StageRunningCount, local.IsStopMotion) = (server.SkillStage, server.StageRunningCount, server.IsStopMotion);
        (local.SkillBeginPos, local.FinalTargetPos, local.FinalTargetRot) = (server.SkillBeginPos, server.FinalTargetPos, Quaternion.AngleAxis(server.FinalTargetDir, Vector3.Up));
        // The effect id is not taken from the server's component but worked out from skill id and
        // level.
        local.SkillEffectId = ZBattleUtils.GetSkillEffectId(server.SkillId, server.SkillLevel);
        local.IsListenServer = isListenServer;
    }

    static void changePlayerSkillByServer(ZEntity entity)
    {
        var skill = entity.GetSkillValue();
        // The wait flag is lowered even when the player is not in the skill state; only the call
        // below depends on that state.
        if (entity.CtrlComp is { } control)
            control.UseSkillWaitFlag = false;
        if (entity.StateMachine.CurrentState == EActorState.ActorStateSkill)
            entity.GetComponent<PlayerCtrlComp>()?.ListenServerSkill(new(entity, skill.SkillUuid, skill.SkillStage));
    }

    static void forceChangeSkill(ForceChangeSkillEvent eventData)
    {
        if (eventData.Entity is { IsPlayer: true, StateMachine.CurrentState: EActorState.ActorStateSkill } player)
            player.GetComponent<PlayerCtrlComp>()?.ForceChangeSkill(eventData);
    }
}
