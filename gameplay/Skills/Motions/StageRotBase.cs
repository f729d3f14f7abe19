/*
 * Turns an entity by the rotations of a stage. Rent fixes the angular speed of each rotation once;
 * OnUpdate then works out the goal afresh in every frame and passes both to the move context, or
 * resets the turn outside the time window. speeds_ and rotations_ run side by side by index.
 */
using DAraz.Pool;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>Turns the one who uses a skill.</summary>
public sealed class StageRotBase : StageEventBase
{
    /// <summary>Degrees a second of each turn that has a speed; none for those without a target to turn to.</summary>
    readonly List<float?> speeds_ = [];
    IReadOnlyList<StageEventDataRot> rotations_ = [];

    public static StageRotBase Rent(ZEntity entity, StageEventData eventData, double startTime)
    {
        var rotation = ZObjectPool<StageRotBase>.Shared.Rent();
        rotation.Init(entity);
        rotation.rotations_ = eventData.RotDataList;
        rotation.Enter(startTime);
        // Adds an entry for each rotation, null included, because OnUpdate uses one index for both
        // lists. Enter and Init come first, as SpeedOf needs the host.
        foreach (var data in eventData.RotDataList)
            rotation.speeds_.Add(rotation.SpeedOf(data));
        return rotation;
    }

    /// <summary>Of several the last one decides.</summary>
    public override void OnUpdate(float deltaTime)
    {
        // An entry without a speed is passed over and does not even reset a turn; the else belongs
        // to the time test.
        for (var i = 0; i < rotations_.Count; i++)
            if (rotations_[i] is StageEventSpeedRot data && speeds_[i] is { } speed)
                if (StepWithin(deltaTime, data.StartTime, data.EndTime, data.IsLoop) == 0)
                    Context.ResetRotate();
                else
                    Context.SetAngleSpeedRotate(GoalOf(data), speed * TimeRate, true).SetPredict(true, true, 0);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        speeds_.Clear();
        rotations_ = [];
    }

    public override void Recycle() => ZObjectPool<StageRotBase>.Shared.Recycle(this);

    float? SpeedOf(StageEventDataRot data)
    {
        if (data.TargetType == ERotTargetType.RotTargetTargetRot)
        {
            // Without a target there is nothing to turn to, and the null keeps this rotation out
            // of OnUpdate.
            if (!ZBattleUtils.TryGetTargetPos(Host, out var target))
                return null;
            using var writer = AttrComponentUtil.GetWriterNotifyNo<LocalSkillComponent>(Host);
            writer.Value.FinalTargetRot = ZMathExtension.LookRotation(target - Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualRot());
        }
        // The call on the left runs first and fills angleSpeed, which is then multiplied: a ratio
        // of 0.5 and 180 degrees give 90. OnUpdate applies TimeRate on top.
        return data is StageEventSpeedRot speed ? ZBattleUtils.CalculateRotLinearRatio(Host, speed, out var angleSpeed) * angleSpeed : null;
    }

    Quaternion GoalOf(StageEventSpeedRot data)
    {
        // The goal starts as the way the body looks, so without input or without a target it stays
        // there.
        var rotation = Host.GetLocalAttrVirtualRot();
        var direction = rotation * Vector3.Forward;
        switch (data.TargetType)
        {
            // The condition covers both kinds, and the reverse one only turns the sign around.
            case ERotTargetType.RotTargetInputDir or ERotTargetType.RotTargetReverseInputDir when PlayerInputController.Instance.InputDir != Vector2.Zero && Host.CtrlComp is { } control:
                direction = data.TargetType == ERotTargetType.RotTargetInputDir ? control.GetInputDir() : -control.GetInputDir();
                break;
            case ERotTargetType.RotTargetTarget when ZBattleUtils.TryGetTargetPos(Host, out var target):
                direction = target - Host.GetLocalAttrVirtualPos();
                break;
        }
        // Drops the height, so that a target above or below does not tilt the body.
        if (data.IsRotateYOnly)
            direction.Y = 0;
        return ZMathExtension.LookRotation(direction, rotation);
    }
}
