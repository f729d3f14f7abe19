/*
 * Works out an entity's animation speed as a product of factors and keeps it in SpeedComponent.
 * Setters store one factor and mark the speed dirty; the next GetAttrAnimSpeed finds the mover,
 * recalculates if the mark is set, and returns the kept value. A second mark covers the costlier
 * part, the ratio between actual velocity and the velocity a model's steps were made for.
 * GetAttrAnimPace takes the shorter way: it multiplies afresh on each call and leaves out frozen
 * frames and the battle frame speed.
 */
using Orvex.ZGame.Pure;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// How fast an entity's animation plays. It is worked out when it is asked for and something in it has changed since.
public static partial class EntityAttrExtensions
{
    /// <summary>Whoever sits in a vehicle moves as the vehicle does.</summary>
    public static float GetAttrAnimSpeed(this ZEntity entity)
    {
        // The ref argument may swap the passenger for its vehicle, so the lines below read the
        // vehicle's component.
        if (!TryFindMover(ref entity))
            return 1;
        tryCalculateAnimSpeed(entity);
        return entity.PureComponents.Get<SpeedComponent>().AnimSpeed;
    }

    /// <summary>The same apart from what halts a body for a moment.</summary>
    public static float GetAttrAnimPace(this ZEntity entity) => TryFindMover(ref entity) ? CalculatePace(entity) : 1;

    /// <summary>
    /// A model without a host plays at normal speed, 1.
    /// </summary>
    public static float GetAttrAnimSpeed(this ZModel model) => model.Host?.GetAttrAnimSpeed() ?? 1;

    public static float GetAttrBattleFrameSpeed(this ZModel model) => model.Host?.GetAttrBattleFrameSpeed() ?? 1;

    /// <param name="includeSpeedType">the entity's move has changed too</param>
    public static void SetAttrAnimSpeedDirty(this ZPureEntity entity, bool includeSpeedType)
    {
        if (!entity.PureComponents.Has<SpeedComponent>())
            return;
        // Taken by reference, as changes to a copy of the component would be lost.
        ref var speed = ref entity.PureComponents.Get<SpeedComponent>();
        speed.Dirty = true;
        // Or-ed in, so that a later call with false does not cancel a recalculation of the move
        // factors that is still due.
        speed.MoveAnimSpeedTypeFactorDirty |= includeSpeedType;
    }

    public static void SetAttrSkillStageTimeFactor(this ZPureEntity entity, float value) =>
        Change(entity, ref entity.PureComponents.Get<LocalAttrSkillStageTimeFactorComponent>().Value, value, false);

    public static void SetAttrAnimResFactor(this ZPureEntity entity, float value) =>
        Change(entity, ref entity.PureComponents.Get<SpeedComponent>().AnimResFactor, value, false);

    /// <summary>The player's creatures have none of their own.</summary>
    public static void SetAttrBattleFrameSpeed(this ZPureEntity entity, float value)
    {
        if (entity.PureComponents.Has<LocalAttrBattleFrameSpeedComponent>())
            Change(entity, ref entity.PureComponents.Get<LocalAttrBattleFrameSpeedComponent>().Value, value, false);
    }

    /// <summary>
    /// Passing true has the move factors worked out again too, not only the final product.
    /// </summary>
    public static void SetAttrVirtualMoveVelocity(this ZPureEntity entity, float value) =>
        Change(entity, ref entity.PureComponents.Get<LocalAttrVirtualMoveVelocityComponent>().Value, value, true);

    public static void SetAttrMoveSpeedType(this ZPureEntity entity, EMoveSpeedType speedType)
    {
        ref var held = ref entity.PureComponents.Get<LocalAttrMoveSpeedTypeComponent>().Value;
        if (held == speedType)
            return;
        held = speedType;
        entity.SetAttrAnimSpeedDirty(true);
    }

    /// <summary>At which speeds the steps of the ridden model fit its movement.</summary>
    public static void SetSummonModelDesignVelocity(this ZPureEntity entity, float walkVelocity, float runVelocity, float dashVelocity, float moveAnimMaxFactor)
    {
        // Reciprocals are stored so that the later calculation only multiplies: a walk velocity of
        // 2 is kept as 0.5, and moving at 3 then gives 3 * 0.5 = 1.5. A velocity of 0 or less is
        // kept as 1, which avoids dividing by zero.
        ref var speed = ref entity.PureComponents.Get<SpeedComponent>();
        speed.SummonModelWalkVelocityReciprocal = Reciprocal(walkVelocity);
        speed.SummonModelRunVelocityReciprocal = Reciprocal(runVelocity);
        speed.SummonModelDashVelocityReciprocal = Reciprocal(dashVelocity);
        speed.SummonModelMoveAnimMaxFactor = moveAnimMaxFactor;
        entity.SetAttrAnimSpeedDirty(true);

        static float Reciprocal(float velocity) => velocity > 0 ? 1 / velocity : 1;
    }

    /// <summary>
    /// Takes the stored factor by reference, so one method serves factors in different components.
    /// A value that is approximately the held one is neither stored nor marks anything dirty, which
    /// spares a recalculation.
    /// </summary>
    static void Change(ZPureEntity entity, ref float held, float value, bool includeSpeedType)
    {
        if (Mathf.Approximately(held, value))
            return;
        held = value;
        entity.SetAttrAnimSpeedDirty(includeSpeedType);
    }

    /// <summary>
    /// Replaces the entity by its vehicle if it sits in one. False means that the vehicle is
    /// unknown, is itself in a vehicle, or that the mover has no SpeedComponent; callers then use
    /// 1.
    /// </summary>
    static bool TryFindMover(ref ZEntity entity)
    {
        if (entity.IsInVehicle)
        {
            // One step only: two that name each other would never end.
            if (!ZEntityMgr.Instance.TryGetEntity(entity.GetAttrRideUuid(), out var vehicle) || vehicle.IsInVehicle)
                return false;
            entity = vehicle;
        }
        return entity.PureComponents.Has<SpeedComponent>();
    }

    /// <summary>
    /// Reads SpeedComponent without asking for it, so TryFindMover has to have succeeded first.
    /// </summary>
    static float CalculatePace(ZEntity entity) =>
        calMoveAnimSpeedFactor(entity) * entity.GetAttrSkillStageTimeFactor() * entity.PureComponents.Get<SpeedComponent>().AnimResFactor;

    static void tryCalculateAnimSpeed(ZEntity entity)
    {
        ref var speed = ref entity.PureComponents.Get<SpeedComponent>();
        if (!speed.Dirty)
            return;
        // The frozen frame is applied after this product, as a switch: any value but 0 makes the
        // speed 0, whatever the factors are.
        var factor = CalculatePace(entity);
        if (entity.IsPlayer)
            factor *= entity.GetAttrBattleFrameSpeed();
        speed.AnimSpeed = entity.PureComponents.Get<AttrFreezeFrameComponent>().Value == 0 ? factor : 0;
        // Cleared last, because CalculatePace reads the move mark to decide whether the velocity
        // ratios need work.
        speed.Dirty = speed.MoveAnimSpeedTypeFactorDirty = false;
    }

    /// <summary>
    /// Gives 1 for move types that are not walking, running, dashing or patrolling. Otherwise it
    /// refreshes the ratios for the entity's own model and for the ridden one together, then picks
    /// one of them.
    /// </summary>
    static float calMoveAnimSpeedFactor(ZEntity entity)
    {
        if (!isMovableMoveType(entity.GetLocalAttrVirtualMoveType()))
            return 1;
        ref var speed = ref entity.PureComponents.Get<SpeedComponent>();
        if (speed.MoveAnimSpeedTypeFactorDirty)
        {
            var velocity = ZStateCompUtil.GetGOMoveVelocity(entity);
            // A body that stands still gets 1 rather than 0, so its animation does not stop. With
            // velocity 3, a walk reciprocal of 0.5 and a maximum of 1.2, the ratio is 1.5 and is
            // capped to 1.2; a maximum of 0 means no cap and leaves 1.5.
            var (own, summon) = Mathf.Approximately(velocity, 0) ? (1f, 1f) : entity.GetAttrMoveSpeedType() switch
            {
                EMoveSpeedType.Walk => (velocity * speed.ModelWalkVelocityReciprocal, velocity * speed.SummonModelWalkVelocityReciprocal),
                EMoveSpeedType.Run => (velocity * speed.ModelRunVelocityReciprocal, velocity * speed.SummonModelRunVelocityReciprocal),
                EMoveSpeedType.Dash => (velocity * speed.ModelDashVelocityReciprocal, velocity * speed.SummonModelDashVelocityReciprocal),
                _ => (1f, 1f),
            };
            speed.MoveAnimSpeedTypeFactor = Capped(own, speed.ModelMoveAnimMaxFactor);
            speed.SummonModelMoveAnimSpeedTypeFactor = Capped(summon, speed.SummonModelMoveAnimMaxFactor);
        }
        // Whoever rides is timed by the steps of the mount, not by its own.
        return (entity.IsRiding ? speed.SummonModelMoveAnimSpeedTypeFactor : speed.MoveAnimSpeedTypeFactor) * speed.MoveAnimModelFactor;

        static float Capped(float factor, float max) => Mathf.Approximately(max, 0) ? factor : Math.Min(factor, max);
    }

    static bool isMovableMoveType(EMoveType moveType) => moveType
        is EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash or EMoveType.MovePatrol or EMoveType.MovePatrolRun;
}
