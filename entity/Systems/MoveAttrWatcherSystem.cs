/*
 * Carries the server's position, direction, targets and move values into the move component and
 * the virtual attributes. A new entity is placed outright, given its aim and then announced
 * through AfterMovableEntityCreate. Afterwards five subscriptions meet in onAttrChanged, which
 * acts at most once per entity and frame: it moves the virtual position, calls Aim, and pulls the
 * drawn object along only if IsForceCorrectPos finds it too far off. The frame is remembered in
 * the entity's EntityExecutedRecord.
 */
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Puts new entities to where the server says, and gives those that it moves their next aim. Who is ahead on the way keeps the lead.
/// </summary>
[RegisterService]
public sealed class MoveAttrWatcherSystem : ZSystemBase
{
    readonly Global _global;
    readonly IPublisher<AfterMovableEntityCreate> _publisher;
    readonly IStageStatus _stageStatus;

    public MoveAttrWatcherSystem(IPureEntityQuery<AttrMoveComponent> query, IStageStatus stageStatus, Global global,
        ISubscriber<PureComponentChangedEvent<AttrPosComponent>> position, ISubscriber<PureComponentChangedEvent<AttrTargetPosComponent>> target,
        ISubscriber<PureComponentChangedEvent<AttrDirComponent>> direction, ISubscriber<PureComponentChangedEvent<AttrTargetDirComponent>> targetDirection,
        ISubscriber<PureComponentChangedEvent<AttrMoveComponent>> move, IPublisher<AfterMovableEntityCreate> publisher)
    {
        (_stageStatus, _global, _publisher) = (stageStatus, global, publisher);
        query.Subscribe<AfterCreateLegacyComponentEvent>(created => OnMovableEntityCreate(created.Entity as ZEntity)).DisposeWith(this);
        position.Subscribe(changed => onAttrChanged(changed.Aspect.Entity as ZEntity)).DisposeWith(this);
        target.Subscribe(changed => onAttrChanged(changed.Aspect.Entity as ZEntity)).DisposeWith(this);
        direction.Subscribe(changed => onAttrChanged(changed.Aspect.Entity as ZEntity)).DisposeWith(this);
        targetDirection.Subscribe(changed => onAttrChanged(changed.Aspect.Entity as ZEntity)).DisposeWith(this);
        move.Subscribe(changed => onAttrChanged(changed.Aspect.Entity as ZEntity)).DisposeWith(this);
    }

    /// <summary>
    /// The height allowed is the span between the first two table entries: -0.5 and 1 would allow
    /// 1.5.
    /// </summary>
    float ForceCorrectPosVerThreshold => _global.StickOnGroundDatas[1] - _global.StickOnGroundDatas[0];

    void OnMovableEntityCreate(ZEntity? entity)
    {
        // An entity without a move component is neither placed nor announced.
        if (entity?.MoveModuleComp?.MoveComp is not { } mover)
            return;
        mover.SimpleMove(entity.PureComponents.Get<AttrPosComponent>().Value, !entity.IsPlayer, false, 0);
        mover.SimpleRot(RotationOf(entity.PureComponents.Get<AttrDirComponent>().Value));
        mover.SimpleMoveGo(false);
        mover.SimpleRotGo(0);
        Aim(entity, entity.PureComponents.Get<AttrTargetPosComponent>().Value);
        // Published last, so that subscribers find position, rotation and aim already set.
        _publisher.Publish(new(entity));
    }

    void onAttrChanged(ZEntity? entity)
    {
        // IsFirstInFrame marks the frame as it is asked, so the frame is used up even if a later
        // condition ends the method. The player is left alone while the stage switches or while
        // its own control is enabled; otherwise it is corrected like the rest.
        if (entity?.MoveModuleComp?.MoveComp is not { } mover || !IsFirstInFrame(entity) || entity.IsStatic || entity.PureComponents.Get<AttrMoveComponent>().Disabled
            || entity.IsPlayer && (_stageStatus.IsSwitching || entity.CtrlComp is { Enabled: true }))
            return;
        // The drawn position is read before anything moves, as it is compared with the server's
        // further down.
        var (server, target, drawn) = (entity.PureComponents.Get<AttrPosComponent>().Value, entity.PureComponents.Get<AttrTargetPosComponent>().Value, entity.GetAttrGoPosition());
        // Only a target that ends the way is put on the ground, probed with a sphere as wide as
        // the model.
        if (entity.GetAttrTargetPosIsEnd() == 1)
            ZPhysics.TryGetGroundStickPointBySphere(target, entity.Model?.GetAttrGoRadius() ?? 0, out target, true, false, 0, true);

        // Only the part of the lead that points along the way is kept. With the server at (0, 0,
        // 0), the target at (10, 0, 0) and the entity at (3, 0, 1), the product is 30 and the new
        // position (3, 0, 0). An entity at (-2, 0, 0) gives -20 and goes to the server's position,
        // as it does when the way is zero.
        var (lead, way) = (entity.GetLocalAttrVirtualPos() - server, target - server);
        mover.SimpleMove(Vector3.Dot(lead, way) > 0 ? server + Vector3.Project(lead, way) : server, false, false, 0);
        var rotation = RotationOf(entity.PureComponents.Get<AttrDirComponent>().Value);
        mover.SimpleRot(rotation);
        Aim(entity, target);
        entity.SetAttr(EAttrLocalType.EVirtualMoveDir, way.Normalized);

        var state = entity.StateMachine.CurrentState;
        // During a skill the drawn object is not pulled, however far off it is.
        if (state == EActorState.ActorStateSkill || !IsForceCorrectPos(entity, drawn, server))
            return;
        // The correction goes to the plain server position, without the lead kept above.
        mover.SimpleMoveGo(server, state == EActorState.ActorStateDefault);
        // The drawn object takes only the turn about Y, so it stays upright.
        mover.SimpleRotGo(Quaternion.Euler(0, rotation.EulerAngles.Y, 0), 0);
    }

    /// <summary>Several changes in one frame are one correction.</summary>
    static bool IsFirstInFrame(ZEntity entity)
    {
        // Taken by reference, so that the mark lands in the stored component and not in a copy.
        ref var record = ref entity.PureComponents.Get<EntityExecutedRecord>();
        if (record.MoveAttrChanged == Time.FrameCount)
            return false;
        record.MoveAttrChanged = Time.FrameCount;
        return true;
    }

    static void Aim(ZEntity entity, Vector3 target)
    {
        entity.SetLocalAttrVirtualTargetPos(target);
        entity.SetLocalAttrVirtualTargetRot(RotationOf(entity.PureComponents.Get<AttrTargetDirComponent>().Value));
        var (moveType, velocity) = (entity.PureComponents.Get<AttrMoveComponent>().MoveType, entity.PureComponents.Get<AttrMoveComponent>().Velocity);
        entity.SetLocalAttrVirtualMoveType((EMoveType)moveType);
        entity.SetAttrVirtualMoveVelocity(velocity);
        // Aiming follows from the move type alone, so the next other type ends it.
        entity.SetLocalAttrIsAimingMode((EMoveType)moveType == EMoveType.MoveEightDir);
    }

    /// <summary>Whether what is drawn is too far off to catch up by itself.</summary>
    bool IsForceCorrectPos(ZEntity entity, in Vector3 current, in Vector3 server)
    {
        float least = _global.ForceCorrectPosThreshold;
        // The reach follows the speed but never falls below the threshold: with a threshold of 2,
        // speed 0.5 gives 2 and speed 6 gives 6.
        var reach = MathF.Max(entity.GetAttrVirtualMoveVelocity(), least);
        var way = server - current;
        // In the default state, ground distance and height are judged apart. With reach 6, a gap
        // of 5 along X and 4 along Z gives 41 against 36 and is corrected.
        if (entity.StateMachine.CurrentState == EActorState.ActorStateDefault)
            return way.X * way.X + way.Z * way.Z > reach * reach || MathF.Abs(way.Y) > ForceCorrectPosVerThreshold;
        // Glide speeds replace the move velocity here, with the same lower bound.
        if (entity.PureComponents.Has<LocalAttrGlideComponent>())
            reach = MathF.Max(new Vector2(entity.GetLocalAttrGlideVelocityH(), entity.GetLocalAttrGlideVelocityV()).Length, least);
        // The frame count is not squared: reach 2 and a count of 4 give 16, which is a distance of
        // 4.
        return way.SquaredLength > reach * reach * entity.UpdateFrameCount;
    }

    static Quaternion RotationOf(in Vector3 angles) => Quaternion.Euler(angles.X, angles.Y, angles.Z);
}
