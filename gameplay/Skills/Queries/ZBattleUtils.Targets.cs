/*
 * Finds whom an entity targets and works out where a skill is aimed. SetSelectPoint stores the aim
 * in ESelectTargetPos when a skill begins, and GetSelectPoint reads it back or replaces it with
 * the target or the indicator while the skill runs. A passive skill gets its point from
 * GetPassiveSelectPoint, which returns it without storing it. Both ways limit a targeted skill
 * through PointInRange, which takes its reach from GetSelectTargetRange. A zero vector stands for
 * no point throughout, so callers test for it with V3IsDefault.
 */
using Halvor;
using Orvex.Utility;
using VeltEngine;
using ZPhysx.Easy;
using Zproto;

namespace Orvex.ZGame;

// Whom a skill is meant for, and where that is.
public static partial class ZBattleUtils
{
    /// <summary>
    /// The id is read only after the component is known to be there. An id of 0 or less means no
    /// target, and so does a null host.
    /// </summary>
    public static ZEntity? GetTarget(ZEntity? host) =>
        host != null && host.PureComponents.Has<AttrTargetIdComponent>() && host.GetAttrTargetId() is > 0 and var uuid ? ZEntityMgr.Instance.GetEntity(uuid) : null;

    /// <param name="targetPos">of the part that is meant, if it is one; zero without a target</param>
    public static bool TryGetTargetPos(ZEntity host, out Vector3 targetPos)
    {
        targetPos = default;
        if (GetTarget(host) is not { } target)
            return false;
        // The centre of the targeted part goes first; without a usable part collider the position
        // of the whole target is used.
        targetPos = TryGetPartCenter(target, host.GetAttrTargetPartId(), out var center) ? center : target.GetLocalAttrVirtualPos();
        return true;
    }

    /// <param name="isCenter">at half its height</param>
    public static Vector3 GetTargetPos(long uuid, int partId, bool isCenter)
    {
        // An unknown uuid gives the zero vector, not an exception.
        if (ZEntityMgr.Instance.GetEntity(uuid) is not { } entity)
            return default;
        // A part that is found returns here, so isCenter matters only for the body as a whole.
        if (TryGetPartCenter(entity, partId, out var center))
            return center;
        var position = entity.GetLocalAttrVirtualPos();
        // The position is raised by the radius for a sphere and by half the logic height for a
        // cylinder or cube: a height of 3 adds 1.5 to Y. Other shapes, and an entity without a
        // model, are not raised.
        if (isCenter && entity.Model is { } model)
            position.Y += model.GetAttrGoType() switch
            {
                ECollideType.CollideSphere => model.GetAttrGoRadius(),
                ECollideType.CollideCylinder or ECollideType.CollideCube => model.GetAttrLogicHeight() * 0.5f,
                _ => 0,
            };
        return position;
    }

    /// <summary>How far a body reaches towards the host.</summary>
    public static float GetCloseRadius(ZEntity? host, ZEntity? target)
    {
        if (host == null || target?.Model is not { } model)
            return 0;
        // Only a cube reaches differently far in different directions, so every other shape is
        // done with its scaled radius.
        if (model.GetAttrGoType() != ECollideType.CollideCube)
            return model.GetGoRadiusWithScale();
        // A size.X near zero is turned away here because it is a divisor further down.
        if (!ZColliderMgr.Instance.TryGetCollider(target, out var collider) || collider is not BoxCollider { Size: var size } || Mathf.Approximately(size.X, 0))
            return 0;
        // The offset to the host is turned into the target's own axes, so that it can be compared
        // with the box sides however the target is rotated. Height plays no part in what follows.
        var way = Quaternion.Inverse(target.GetLocalAttrVirtualRot()) * (host.GetLocalAttrVirtualPos() - target.GetLocalAttrVirtualPos());
        // With a size of 2 by 6 in X and Z, the halves are 1 and 3. A host at (1, 4) has a slope
        // of 4, steeper than 6 / 2 = 3, so the result is 3; a host at (3, 4) has a slope of 1.33,
        // so it is 1. A way.X near zero is settled before the division by it.
        var half = size * 0.5f;
        // A host standing within the footprint of the box gets 0.
        if (MathF.Abs(way.X) <= half.X && MathF.Abs(way.Z) <= half.Z)
            return 0;
        // The side that the way leaves through.
        return Mathf.Approximately(way.X, 0) || !Mathf.Approximately(way.Z, 0) && MathF.Abs(way.Z / way.X) > size.Z / size.X ? half.Z : half.X;
    }

    /// <summary>Near enough for its health to be shown.</summary>
    public static bool IsBossNear(ZEntity? boss) =>
        boss != null && ZEntityMgr.Instance.PlayerEnt is { } player && MonsterTableBase.Rows.TryGetValue(boss.GetAttr<int>(EAttrType.AttrId), out var row, false)
        && (player.GetLocalAttrVirtualPos() - boss.GetLocalAttrVirtualPos()).SquaredLength < row.UIHiddenDis * row.UIHiddenDis;

    /// <summary>How far the player's skill looks for targets.</summary>
    public static float GetSelectTargetRange(int weaponId, int talentID, int skillEffectId)
    {
        // The first entry alone decides whether the row is used; if it is missing or not positive,
        // the weapon's own range applies, and 0 if there is none. RangeOf then picks by talent
        // stage: with [5, 8] index 1 gives 8, while index 2 is past the end and falls back to 5.
        if (SkillEffectTableBase.Rows.TryGetValue(skillEffectId, out var row, false) && row.STRange is [> 0, ..])
            return RangeOf(row, weaponId, talentID);
        return ProfessionConfigMgr.Instance.TryGetWeaponParamsById(weaponId, talentID, out var tuning) ? tuning.STRange : 0;
    }

    /// <summary>
    /// Turns an offset in the host's own directions into a point in the world, corrected by a ray
    /// cast for two of the kinds.
    /// </summary>
    public static Vector3 GetRealSelectPointPosByType(ESkillSelectPointType selectPointType, Vector3 selfPos, Quaternion selfRot, Vector3 offset)
    {
        var point = selfPos + selfRot * offset;
        switch (selectPointType)
        {
            case ESkillSelectPointType.EFittedGroundPoint:
                // The out argument replaces the plain point computed above, whatever the cast
                // returns.
                ZPhysics.PosRayCastMake(selfPos, selfRot, offset, out point);
                return point;
            case ESkillSelectPointType.EHorizontalRayCast:
                var start = selfPos + Vector3.Up * offset.Y;
                // A hit on a blocking or ground layer ends the aim there, so it does not pass
                // through the obstacle; without a hit the plain point stays.
                return ZPhysics.CheckCollideRayCast(start, start + selfRot * offset, ZPhysics.BlockLayerMask | ZPhysics.GroundLayerMask, out var hit) ? hit.Point : point;
            default:
                return point;
        }
    }

    /// <summary>Settles where a skill is aimed when it begins.</summary>
    /// <param name="forcePos">zero leaves it to the kind of skill</param>
    /// <param name="isIndicator">the player has aimed it</param>
    public static void SetSelectPoint(ZEntity host, ESelectPosSource source, ESkillTargetRangeType rangeType, ESkillSelectPointType selectPointType, int skillEffectId,
        Quaternion targetRot, Vector3 forcePos, bool isIndicator) =>
        host.SetAttr(EAttrLocalType.ESelectTargetPos, !ZMathExtension.V3IsDefault(forcePos) ? forcePos
            : isIndicator ? host.GetIndicatorPos()
            : rangeType == ESkillTargetRangeType.SkillTarget ? PointInRange(host, GetTarget(host), selectPointType, skillEffectId, targetRot)
            : default);

    /// <summary>Where the skill that runs is aimed.</summary>
    public static Vector3 GetSelectPoint(ZEntity host, bool isActive)
    {
        if (!host.PureComponents.Has<AttrTargetIdComponent>())
            return default;
        // Without a target the player keeps the point that SetSelectPoint stored, while other
        // entities use the point in AttrDmgTargetPos.
        if (!TryGetTargetPos(host, out var target))
            return host.IsPlayer ? host.GetAttr<Vector3>(EAttrLocalType.ESelectTargetPos) : host.GetAttr<Vector3>(EAttrType.AttrDmgTargetPos);
        if (!host.IsPlayer)
            return target;
        // An active skill of a locked player keeps the point stored at its beginning, even if the
        // target has moved since.
        if (isActive && host.GetAttrIsLock())
            return host.GetAttr<Vector3>(EAttrLocalType.ESelectTargetPos);
        // What the player has aimed goes before the target; a zero indicator counts as not aimed.
        return host.GetIndicatorPos() is var aimed && !ZMathExtension.V3IsDefault(aimed) ? aimed : target;
    }

    /// <summary>The same for a skill that comes by itself.</summary>
    public static Vector3 GetPassiveSelectPoint(ZEntity host, ZEntity? target, int skillEffectId, bool isIndicator)
    {
        var skillId = GetSkillId(skillEffectId);
        if (!SkillTableBase.Rows.TryGetValue(skillId, out var row, false))
            return default;
        // Flag skills are settled before the range type is looked at, so the target has no
        // influence on them.
        if (IsFlagSkill(skillId))
            return isIndicator && host.GetIndicatorPos() is var aimed && !ZMathExtension.V3IsDefault(aimed) ? aimed : host.GetLocalAttrVirtualPos();
        return (ESkillTargetRangeType)row.SkillRangeType switch
        {
            ESkillTargetRangeType.SkillTarget => PointInRange(host, target, (ESkillSelectPointType)row.SkillSelectPointType, skillEffectId, host.GetLocalAttrVirtualRot()),
            ESkillTargetRangeType.SkillSelf => host.GetLocalAttrVirtualPos(),
            _ => default,
        };
    }

    /// <summary>Looks for a target while a skill runs, turns to it, and tells the server if it is another one.</summary>
    public static void ChangedTargetWithFaceTo(PlayerEnt host, Vector3 fromPos, ref Vector3 targetPos, int skillUuid)
    {
        var skill = host.GetSkillValue();
        // SelectTarget writes to the caller's targetPos as an out argument, so it is overwritten
        // even when no target is found. Only a missing skill row leaves it as it was. TargetComp,
        // and MoveModuleComp below, must be set on the host.
        if (!SkillTableBase.Rows.TryGetValue(skill.SkillId, out var row, false)
            || host.TargetComp!.SelectTarget(out var partId, out targetPos, out var isChanged, row.SearchEnemieFilterName, skill.SkillEffectId, row.ExtendedSightRange) is not { } target)
            return;
        var rotation = GetQuaternion(fromPos, targetPos);
        host.MoveModuleComp!.MoveComp.SimpleRot(rotation);
        // The host turns on every successful call, but a report is sent only for a changed target.
        if (!isChanged)
            return;
        var at = new Position { X = targetPos.X, Y = targetPos.Y, Z = targetPos.Z };
        // Everything the lambda needs travels in the tuple, which lets it be static and capture
        // nothing. Part is filled only for part ids from 1 up.
        FightReports.Send((skill, target.Uuid, At: at, From: ZMathExtension.Vector3ToPosition(fromPos, rotation), partId, Part: partId >= 1 ? at : default, skillUuid), static (server, report) =>
            server.ClientTargetChange(report.skill.SkillId, report.skill.SkillLevel, report.skill.SkillStage, report.Uuid, report.At, report.From, report.partId, report.Part, report.skillUuid));
    }

    /// <summary>One of the numbers for each stage of talents.</summary>
    internal static float RangeOf(SkillEffectTableBase row, int professionId, int talentID) =>
        row.STRange.Length == 0 ? 0 : GetTalentIdx(professionId, talentID) is var index && index < row.STRange.Length ? row.STRange[index] : row.STRange[0];

    /// <summary>The target if the skill reaches it, and otherwise as far as it does.</summary>
    static Vector3 PointInRange(ZEntity host, ZEntity? target, ESkillSelectPointType selectPointType, int skillEffectId, Quaternion rotation)
    {
        var from = host.GetLocalAttrVirtualPos();
        // The reach grows with the host's scale: a range of 8 at scale 2 gives an offset of length
        // 16.
        var offset = Vector3.Forward * (host.GetAttrScale() * GetSelectTargetRange(host.GetAttr<int>(EAttrType.AttrProfessionId), host.GetTalentID(), skillEffectId));
        // Squared lengths are compared, so no root is needed: at a reach of 16 a target 12 away
        // passes with 144 < 256. At exactly the reach, or without a target, the point lies along
        // the given rotation and not towards the target.
        return target?.GetLocalAttrVirtualPos() is { } position && (position - from).SquaredLength < offset.SquaredLength
            ? position : GetRealSelectPointPosByType(selectPointType, from, rotation, offset);
    }

    /// <summary>
    /// Fails for part id 0, for an entity that has no body parts, and for a part without a
    /// collider; center is then zero and the caller falls back to the whole entity.
    /// </summary>
    static bool TryGetPartCenter(ZEntity entity, int partId, out Vector3 center)
    {
        center = default;
        if (partId == 0 || !entity.IsBodyPart || !ZColliderMgr.Instance.TryGetPartCollider(entity, partId, out var collider))
            return false;
        center = collider.Bounds.Center;
        return true;
    }
}
