/*
 * Decides whether one condition of a trigger's group holds; LogicStageTriggerEvent asks for each
 * condition in turn before a group may act. GetConditionRes turns away a missing block and a
 * passive skill's button questions, then Holds picks the case by ConditionType. Numeric cases read
 * a value from the host, the block or the player and pass it to Compare or CompareFloat. Where the
 * thing asked about is missing, some cases answer false and others compare with 0.
 */
using Orvex.Define;
using Orvex.Util;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// What must hold for a trigger to do something.
partial class BattleLogicHelper
{
    /// <summary>A skill that came by itself has no button: what asks for one never holds.</summary>
    public static bool GetConditionRes(ZEntity host, Condition condition, LogicRuntimeBlock? block) =>
        block != null && !(block.BlockData.IsPassive && IsAboutButton((EConditionType)condition.ConditionType)) && Holds(host, condition, block);

    static bool IsAboutButton(EConditionType type) =>
        type is EConditionType.Condition_IsBtnPress or EConditionType.Condition_IsBtnUp or EConditionType.Condition_PressTime;

    static bool Holds(ZEntity host, Condition condition, LogicRuntimeBlock block)
    {
        switch ((EConditionType)condition.ConditionType)
        {
            case EConditionType.Condition_AlwaysTrue:
                return true;
            case EConditionType.Condition_HasBuff:
                return host.BuffComp?.HasBuff((long)First()) == true;
            case EConditionType.Condition_BuffLayer:
                return Compare(host.BuffComp?.GetBuffLayerById((long)First()) ?? 0);
            case EConditionType.Condition_InGround:
                return IsInGround(host);
            case EConditionType.Condition_IsInAir:
                return !IsInGround(host);
            case EConditionType.Condition_FightRes:
                // Reads the player's resource even when the host is another entity. Without
                // parameters it is false, as First() would otherwise ask for resource 0.
                return ZEntityMgr.Instance.PlayerEnt is { } player && condition.ConditionParams is { Count: > 0 } && Compare(ZBattleUtils.GetFightResource(player, (int)First()));
            case EConditionType.Condition_StageCount:
                // A stage is counted only after its begin triggers have fired: on its second full
                // run they read 1, later triggers read 2.
                return Compare(block.BlockData.GetStageRunCountByIdx((int)First()));
            case EConditionType.Condition_StageRunTime:
                return CompareFloat((float)(ZTimeUtils.FrameTime - block.StageData.BeginTime));
            case EConditionType.Condition_HitCount:
                return Compare(block.BlockData.CustomData.TryGet(StringConstDefine.STAGE_KEY_HIT_COUNT, out int hits) ? hits : 0);
            case EConditionType.Condition_TargetDistance:
                // Without a target this is false whatever the comparison, "farther than" included.
                return ZBattleUtils.TryGetTargetPos(host, out var place) && CompareFloat(ZMathExtension.GetHorizontalDistance(host.GetLocalAttrVirtualPos(), place));
            case EConditionType.Condition_TargetAngle:
                return ZBattleUtils.TryGetTargetPos(host, out var target) && CompareFloat(YawTo(host, target));
            case EConditionType.Condition_InputDirection:
                var input = PlayerInputController.Instance.InputDir;
                // Value picks the direction and CompareType plays no part. Input (1, 1) satisfies
                // both 1 and 4.
                return (int)condition.Value switch { 1 => input.Y > 0, 2 => input.Y < 0, 3 => input.X < 0, 4 => input.X > 0, _ => false };
            case EConditionType.Condition_ClientBulletHasTarget:
                return host.EntType == EEntityType.EntClientBullet && ZBattleUtils.GetTarget(host) != null;
            case EConditionType.Condition_IsPassive:
                return block.BlockData.IsPassive;
            case EConditionType.Condition_IsBtnPress:
                return ButtonOf(host)?.IsPress == true;
            case EConditionType.Condition_IsBtnUp:
                // Null equals neither true nor false, so a host without a button counts as neither
                // pressed nor released.
                return ButtonOf(host)?.IsPress == false;
            case EConditionType.Condition_ClickCount:
                return SlotOf(host) is var clicks && Compare(First() != 0 ? clicks.ClickCountAllSkill : clicks.ClickCountEveryStage);
            case EConditionType.Condition_PressTime:
                return SlotOf(host) is var press && CompareFloat(First() != 0 ? press.PressTimeOnce : press.PressTimeEveryStage);
            default:
                return false;
        }

        double First() => condition.ConditionParams is { Count: > 0 } values ? values[0] : 0;
        // Value loses its fraction here: 2.9 is compared as 2.
        bool Compare(int value) => ZCompareTools.GetCompareRes((ECompareType)condition.CompareType, value, (int)condition.Value);
        bool CompareFloat(float value) => ZCompareTools.GetCompareRes((ECompareType)condition.CompareType, value, condition.Value);
    }

    static ZSkillInputMgr? ButtonOf(ZEntity host) => host.IsPlayer ? host.GetComponent<PlayerSkillInputComp>()?.SkillInputMgr : null;

    static SkillSlotComponent SlotOf(ZEntity host) => host.PureComponents.Has<SkillSlotComponent>() ? host.PureComponents.Get<SkillSlotComponent>() : default;

    static bool IsInGround(ZEntity host)
    {
        // A player without a character controller falls through to the check by position.
        if (host is { IsPlayer: true, CtrlComp.CharCtrl: { } body })
            return body.IsGrounded || body.IsStuckInPlace;
        var position = host.GetLocalAttrVirtualPos();
        // Height 0 counts as ground without asking the physics; a host without a model is tested
        // with radius 0.
        return Mathf.Approximately(position.Y, 0) || ZPhysics.IsPointOnGroundBySphere(position, host.Model?.GetAttrGoRadius() ?? 0);
    }

    /// <summary>Degrees about the world's axis, whatever way the host looks.</summary>
    static float YawTo(ZEntity host, Vector3 target)
    {
        var way = target - host.GetLocalAttrVirtualPos();
        // A target straight above or below gives no direction, so the host's own forward is used.
        if (way.X == 0 && way.Z == 0)
            way = host.GetLocalAttrVirtualRot() * Vector3.Forward;
        // Measured from +Z towards +X and kept from 0 to below 360: way (1, 0, 0) gives 90, and
        // (-1, 0, 0) gives -90 + 360 = 270.
        return (MathF.Atan2(way.X, way.Z) * Mathf.Rad2Deg + 360) % 360;
    }
}
