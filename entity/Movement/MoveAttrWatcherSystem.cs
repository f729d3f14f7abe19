/*
 * Keeps the virtual position, rotation, target and speed of entities in step with their server
 * attributes. Creation sets the body down at once and publishes AfterMovableEntityCreate. Later
 * changes of position, target, direction or move data all lead to onAttrChanged, which corrects
 * the virtual position, sets the new course and moves the drawn model over if it is too far off.
 * Entities that something else moves are left out, and some keep their own virtual position.
 */
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps where entities are, and where they are going, in line with what the server says.</summary>
[RegisterService]
public sealed class MoveAttrWatcherSystem : ZSystemBase
{
    readonly IStageStatus _stageStatus;
    readonly Global _global = ZGlobalMgr<Global>.Instance;
    readonly IPublisher<AfterMovableEntityCreate> _publisher;

    public MoveAttrWatcherSystem(
        IPureEntityQuery<AttrMoveComponent> query, IStageStatus stageStatus,
        ISubscriber<PureComponentChangedEvent<AttrPosComponent>> pos, ISubscriber<PureComponentChangedEvent<AttrTargetPosComponent>> targetPos,
        ISubscriber<PureComponentChangedEvent<AttrDirComponent>> dir, ISubscriber<PureComponentChangedEvent<AttrTargetDirComponent>> targetDir,
        ISubscriber<PureComponentChangedEvent<AttrMoveComponent>> move, IPublisher<AfterMovableEntityCreate> publisher)
    {
        (_stageStatus, _publisher) = (stageStatus, publisher);
        query.Subscribe<AfterCreateLegacyComponentEvent>(created => OnMovableEntityCreate(created.Entity as ZEntity)).DisposeWith(this);
        Follow(pos);
        Follow(targetPos);
        Follow(dir);
        Follow(targetDir);
        Follow(move);

        void Follow<T>(ISubscriber<PureComponentChangedEvent<T>> changes) where T : struct =>
            changes.Subscribe(change => onAttrChanged(change.Aspect.Entity as ZEntity)).DisposeWith(this);
    }

    /// <summary>
    /// The gap between the first two ground-stick values, used as the vertical limit for entities
    /// in the default state.
    /// </summary>
    float ForceCorrectPosVerThreshold => _global.StickOnGroundDatas[1] - _global.StickOnGroundDatas[0];

    void OnMovableEntityCreate(ZEntity? entity)
    {
        if (entity == null)
            return;
        var body = entity.GetComponent<MoveComp>()!;
        if (IsPlace(entity))
        {
            body.SimpleMove(entity.GetAttrPos(), !entity.IsPlayer, false, 0);
            entity.SetLocalAttrVirtualTargetPos(entity.GetAttrTargetPos());
        }
        body.SimpleRot(entity.GetAttrDir());
        body.SimpleMoveGo(false);
        body.SimpleRotGo(0);
        TakeCourse(entity);
        // Comes last, so that subscribers find place, rotation and course already set.
        _publisher.Publish(new(entity));
    }

    /// <summary>Once per frame, with all that has changed.</summary>
    void onAttrChanged(ZEntity? entity)
    {
        if (entity == null)
            return;
        ref var record = ref entity.PureComponents.Get<EntityExecutedRecord>();
        // The components often change together. The first event of a frame does the work for all,
        // because it reads the attributes and not the event; later events of that frame return
        // here.
        if (record.MoveAttrChanged == Time.FrameCount)
            return;
        // Stamped before the tests below, so an entity that is turned away by them is not tested
        // again in this frame.
        record.MoveAttrChanged = Time.FrameCount;
        if (IsMovedByOthers(entity) || !IsPlace(entity))
            return;

        var body = entity.GetComponent<MoveComp>()!;
        // Read before anything is moved, so the drawn position is the one from before this
        // correction.
        var (position, drawn, target) = (entity.GetAttrPos(), entity.GetAttrGoPosition(), entity.GetAttrTargetPos());
        // A target that ends the way is put on the ground found there, by a sphere of the model's
        // radius or of 0 without a model. If no ground is found, the target stays as sent.
        if (entity.GetAttrTargetPosIsEnd() == 1 && ZPhysics.TryGetGroundStickPointBySphere(target, entity.Model?.GetAttrGoRadius() ?? 0, out var ground, true, false, 0, true))
            target = ground;
        // Such entities keep their virtual position, rotation and drawn model, but still get the
        // new target, direction and course below.
        var isOnItsOwn = GetIgnoreVirtualPos(entity);
        if (!isOnItsOwn)
        {
            CorrectVirtualPos(entity, body, position, target);
            body.SimpleRot(entity.GetAttrDir());
        }
        entity.SetLocalAttrVirtualTargetPos(target);
        // Measured from the server's position and not from the corrected virtual one, so a lead
        // does not bend the direction.
        entity.SetAttr(EAttrLocalType.EVirtualMoveDir, (target - position).Normalized);
        TakeCourse(entity);

        var state = entity.StateMachine.CurrentState;
        // During a skill the model is not pulled over, however far it is from the server's
        // position.
        if (isOnItsOwn || state == EActorState.ActorStateSkill || !IsForceCorrectPos(entity, drawn, position))
            return;
        body.SimpleMoveGo(position, state == EActorState.ActorStateDefault);
        body.SimpleRotGo(Quaternion.Euler(0, entity.GetAttrDirY(), 0), 0);
    }

    void TakeCourse(ZEntity entity)
    {
        entity.SetLocalAttrVirtualTargetRot(Quaternion.Euler(entity.PureComponents.Get<AttrTargetDirComponent>().Value));
        ref readonly var move = ref entity.PureComponents.Get<AttrMoveComponent>();
        var type = (EMoveType)move.MoveType;
        entity.SetLocalAttrVirtualMoveType(type);
        entity.SetAttrVirtualMoveVelocity(move.Velocity);
        // Written on each pass, so any other move type ends the aiming mode again.
        entity.SetLocalAttrIsAimingMode(type == EMoveType.MoveEightDir);
    }

    /// <summary>Who is ahead on the way to the target keeps the lead.</summary>
    void CorrectVirtualPos(ZEntity entity, MoveComp body, in Vector3 position, in Vector3 target)
    {
        var current = entity.GetLocalAttrVirtualPos();
        var (lead, way) = (current - position, target - position);
        // With the position at 0, the target at (10, 0, 0) and the entity at (4, 0, 3), the lead
        // of length 5 points the right way and is short enough, so the entity goes to (4, 0, 0):
        // it keeps its lead and loses what is beside the way. One that is behind or too far ahead
        // goes back to the server's position. Only the head of a magnetic queue, whose queue id is
        // its own Uuid, is spared that while it has no way to go and is not too far off.
        if (Vector3.Dot(lead, way) > 0 && lead.Length <= way.Length + _global.ForceCorrectPosThreshold)
            body.SimpleMove(position + Vector3.Project(lead, way), false, false, 0);
        else if (entity.GetAttrRideMagneticQueueId() != entity.Uuid || !ZMathExtension.V3IsZero(way) || IsForceCorrectPos(entity, current, position))
            body.SimpleMove(position, false, false, 0);
    }

    /// <summary>
    /// One of these is enough. The stage switch counts for the player alone, because &amp;&amp;
    /// binds before ||.
    /// </summary>
    bool IsMovedByOthers(ZEntity entity) =>
        entity.IsStatic || entity.IsPlayer && _stageStatus.IsSwitching || entity.CtrlComp is { Enabled: true }
        || entity.GetComponent<SimulateHandInHandComp>() is { Enabled: true } || entity.PureComponents.Get<AttrMoveComponent>().Disabled;

    /// <summary>
    /// Those who are thrown and those who get up, bullets that are the player's or follow somebody, pets at heel and followers in somebody's queue
    /// find their way themselves.
    /// </summary>
    static bool GetIgnoreVirtualPos(ZEntity entity) => entity switch
    {
        { StateMachine.Current: ZStateStiff { BehitType: EBehitType.BehitStiffAir or EBehitType.BehitStiffFall or EBehitType.BehitStiffDown } stiff } =>
            stiff.StiffStage is EStiffStage.Stiffing or EStiffStage.StiffStandup,
        { EntType: EEntityType.EntBullet or EEntityType.EntClientBullet } =>
            entity.IsBelongPlayer || entity.GetComponent<ZStateBulletMoveComp>()?.MotionType == EBulletMotionType.BulletMotionFollow,
        PetEnt pet => pet.FollowType == EPetFollowType.EForceFollow && pet.StateMachine.CurrentState == EActorState.ActorStateDefault,
        _ => entity.GetAttrRideMagneticQueueId() is > 0 and var queue && queue != entity.Uuid,
    };

    /// <summary>Whether a place is so far off that the way between cannot be walked.</summary>
    bool IsForceCorrectPos(ZEntity entity, in Vector3 current, in Vector3 position)
    {
        var way = position - current;
        float allowed = _global.ForceCorrectPosThreshold, speed = entity.GetAttrVirtualMoveVelocity();
        if (entity.StateMachine.CurrentState == EActorState.ActorStateDefault)
        {
            // Level distance and height are judged apart here, and either can force the
            // correction. The reach is the speed but at least the threshold: with a speed of 6 and
            // a threshold of 3, 5 is near enough and 7 is not. Squares are compared to save the
            // root.
            var reach = Math.Max(speed, allowed);
            return way.X * way.X + way.Z * way.Z > reach * reach || MathF.Abs(way.Y) > ForceCorrectPosVerThreshold;
        }
        // A glider's speed is put together from its level and vertical parts, so 3 and 4 give 5.
        if (entity.PureComponents.Has<LocalAttrGlideComponent>())
            speed = MathF.Sqrt(entity.GetLocalAttrGlideVelocityH() * entity.GetLocalAttrGlideVelocityH() + entity.GetLocalAttrGlideVelocityV() * entity.GetLocalAttrGlideVelocityV());
        allowed = Math.Max(speed, allowed);
        // The factor stands on the squared side, so the allowed distance grows with the root of
        // UpdateFrameCount: at 4 it is doubled.
        return way.SquaredLength > allowed * allowed * entity.UpdateFrameCount;
    }

    /// <summary>
    /// Both places have to be valid. If not, a change is dropped altogether, while creation leaves
    /// out only the move and the virtual target.
    /// </summary>
    static bool IsPlace(ZEntity entity) => !ZMathExtension.V3IsInvalid(entity.GetAttrPos(), true) && !ZMathExtension.V3IsInvalid(entity.GetAttrTargetPos(), true);
}
