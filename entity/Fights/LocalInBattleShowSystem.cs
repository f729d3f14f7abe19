/*
 * Keeps the flag InBattleShow, and for the player the time it has lasted. Hits, skills and leaving
 * the scene set or clear the flag; a change of the component arrives in OnAttrChanged, which
 * starts the time over and passes the flag to the model, the weapon and, for the player, the
 * server. Tick adds to PassedTime and clears the flag once TotalTime is exceeded. Other entities
 * have no such time limit here.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine.Container;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Characters stand with weapons drawn while they fight, and the player for a while after.</summary>
[RegisterService]
public sealed class LocalInBattleShowSystem : ZSystemBase, ITickable
{
    readonly IPureEntityQuery<LocalAttrInBattleShowComponent> query_;

    public LocalInBattleShowSystem(IPureEntityQuery<LocalAttrInBattleShowComponent> query, ISubscriber<OnBeHitEvent> hits, ISubscriber<PlaySkillEvent> skills,
        ISubscriber<EntityOnLeaveSceneEvent> leaves, ISubscriber<InBattleShowResetTimeEvent> resets)
    {
        query_ = query;
        // TotalTime has to be set before Tick compares with it. Only the player needs it, so the
        // components of others stay as they are.
        query.OnAdd.Subscribe(static added =>
        {
            if (added.Entity is ZEntity { IsPlayer: true } player)
                Of(player) = new() { TotalTime = ZGlobalMgr<Global>.Instance.BattleOffTime };
        }).DisposeWith(this);
        query.Subscribe<PureComponentChangedEvent<LocalAttrInBattleShowComponent>>(static change => OnAttrChanged(change.Aspect.Entity)).DisposeWith(this);
        query.Subscribe<AfterCreateLegacyComponentEvent>(static created => OnAttrInit(created.Entity)).DisposeWith(this);
        hits.Subscribe(onBeHit).DisposeWith(this);
        skills.Subscribe(playSkill).DisposeWith(this);
        leaves.Subscribe(entityOnLeaveScene).DisposeWith(this);
        resets.Subscribe(inBattleShowResetTime).DisposeWith(this);
    }

    public void Tick()
    {
        foreach (var aspect in query_)
            if (aspect.Entity is ZEntity { IsPlayer: true } player && ZEntityHelper.GetEntityNeedUpdate(player))
                doTick(player);
    }

    static ref LocalAttrInBattleShowComponent Of(ZPureEntity entity) => ref entity.PureComponents.Get<LocalAttrInBattleShowComponent>();

    static void doTick(ZEntity player)
    {
        // Taken by reference, so that the time added below lands in the component and not in a
        // copy.
        ref var show = ref Of(player);
        // The time stands still during a skill, so a long one can't use it up.
        if (!show.InBattleShow || player.StateMachine.CurrentState is EActorState.ActorStateSkill or EActorState.ActorStateDead)
            return;
        show.PassedTime += ZEntityHelper.GetEntityUpdateDeltaTime(player);
        // The limit itself still counts as battle: with a TotalTime of 5, a PassedTime of 5 keeps
        // the stance and 5.1 ends it.
        if (show.PassedTime > show.TotalTime)
            player.SetLocalAttrInBattleShow(false);
    }

    static void onBeHit(OnBeHitEvent hit)
    {
        // Healing and falls are no fight. Without a profession or a weapon, both counted from 1,
        // there is nothing to draw.
        if (hit.Entity is { IsPlayer: true, IsRiding: false } player && player.GetAttr<int>(EAttrType.AttrProfessionId) >= 1 && player.GetAttr<int>(EAttrLocalType.EWeaponId) >= 1
            && hit.EventData.Damage.Type is not (EDamageType.Heal or EDamageType.Fall) && CanShowBattle(player))
            player.SetLocalAttrInBattleShow(true);
    }

    /// <summary>
    /// Blocks the stance in states listed here; a state that isn't listed allows it. Standing and
    /// moving depend on the kind of move, and a jump must be of the default type.
    /// </summary>
    static bool CanShowBattle(ZEntity player) => player.StateMachine.CurrentState switch
    {
        EActorState.ActorStateClimb or EActorState.ActorStateSwim or EActorState.ActorStateAction or EActorState.ActorStateDead or EActorState.ActorStateFlow
            or EActorState.ActorStateGlide or EActorState.ActorStatePedalWall or EActorState.ActorStateInteraction => false,
        EActorState.ActorStateDefault => canMoveTypeEnterBattleShow(player),
        EActorState.ActorStateJump => player.GetLocalAttrJumpType() == EJumpType.EDefault,
        _ => true,
    };

    static bool canMoveTypeEnterBattleShow(ZEntity player) =>
        player.GetLocalAttrVirtualMoveType() is not (EMoveType.MoveDash or EMoveType.MoveDashEnd or EMoveType.MoveParkourRun or EMoveType.MoveDashTurn);

    static void playSkill(PlaySkillEvent skill)
    {
        if (skill is not { IsPlay: true, Entity: { IsPlayer: true } player } || !SkillEffectTableBase.Rows.TryGetValue(skill.SkillEffectId, out var row))
            return;
        // The row decides both ways: a skill with IsInBattleState false ends a stance that was on.
        player.SetLocalAttrInBattleShow(row.IsInBattleState);
        ZNpcBehaviourMgr.Instance.CallSkill();
    }

    static void entityOnLeaveScene(EntityOnLeaveSceneEvent leave)
    {
        if (leave.Entity.IsPlayer)
            leave.Entity.SetLocalAttrInBattleShow(false);
    }

    static void inBattleShowResetTime(InBattleShowResetTimeEvent reset)
    {
        Of(reset.Entity).PassedTime = 0;
        // The flag has not changed here, yet the weapon is told again with its present value.
        ZWorld.Instance.FireEvent(reset.Entity.Uuid, EEventLocalType.ChangeWeaponOnHand, Of(reset.Entity).InBattleShow);
    }

    static void OnAttrInit(ZPureEntity entity)
    {
        // Creation only brings the model up to date; unlike OnAttrChanged it sends neither the
        // weapon event nor the report to the server.
        Of(entity).PassedTime = 0;
        (entity as ZEntity)?.Model?.SetAttrModelInBattleShow(Of(entity).InBattleShow);
    }

    static void OnAttrChanged(ZPureEntity changed)
    {
        // Comes before the type check, so the time starts over for a pure entity too.
        Of(changed).PassedTime = 0;
        if (changed is not ZEntity entity)
            return;
        var isInBattle = Of(changed).InBattleShow;
        // Only the end of the stance touches this; entering it leaves the held weapon to the event
        // below.
        if (!isInBattle)
            entity.SetHoldWeaponShow(false);
        entity.Model?.SetAttrModelInBattleShow(isInBattle);
        ZWorld.Instance.FireEvent(entity.Uuid, EEventLocalType.ChangeWeaponOnHand, isInBattle);
        // The server gets 1 or 0, and only for the player. The value is passed as an argument
        // because a static lambda can't capture it.
        if (entity.IsPlayer)
            FightReports.Send(isInBattle ? 1 : 0, static (server, value) => server.AttrInBattleShowSync(value));
    }
}
