/*
 * Finds whom the player might mean and puts them in order. fillAllSelectData goes through monsters
 * and scene objects that can be hit, selectEnt and Add keep those in view and in range, and
 * calculateWeight rates them. processTargetList then returns the heaviest one that passes the
 * filter and is not hidden, and innerSelectTarget hands it to processTarget. Requests that search
 * by themselves share candidates_, which holds good only until the next fill.
 */
using Halvor;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Weighs up those whom the player sees.
partial class TargetComp
{
    readonly List<Candidate> candidates_ = [];

    /// <returns>whether there is somebody</returns>
    bool innerSelectTarget(string? filterName, int skillEffectId, bool extendedSightRange)
    {
        fillAllSelectData(weaponParams_.STRange, extendedSightRange);
        if (processTargetList(filterName) is not { } chosen)
            return false;
        processTarget(chosen, skillEffectId);
        return true;
    }

    void fillAllSelectData(float range, bool extendedSightRange)
    {
        candidates_.Clear();
        foreach (var (_, entity) in ZEntityMgr.Instance.MonsterDict)
            selectEnt(entity, range, extendedSightRange);
        foreach (var (_, entity) in ZEntityMgr.Instance.CanHitSceneObjDict)
            selectEnt(entity, range, extendedSightRange);
    }

    void selectEnt(ZEntity entity, float range, bool extendedSightRange)
    {
        if (!IsMeant(entity))
            return;
        if (!entity.IsBodyPart)
        {
            // With extended sight a head in view is enough when the body's own point is not.
            if (CameraManager.Instance.CheckPointInCameraView(entity.GetAttrGoPosition()) || extendedSightRange && CameraManager.Instance.CheckPointInCameraView(entity.GetAttrHeadPosition()))
                Add(entity, 0, entity.GetLocalAttrVirtualPos(), range, extendedSightRange);
            return;
        }
        if (!ZColliderMgr.Instance.TryGetPartColliders(entity, out var parts))
            return;
        // A body with parts is not entered as a whole: each part must be in view, allowed by the
        // table and known to BodyPartComp.
        foreach (var (partId, collider) in parts)
            if (collider != null && CameraManager.Instance.CheckPointInCameraView(collider.GlobalPosition)
                && BodyPartsTableBase.Rows.TryGetValue(partId, out var row, false) && !row.NotChoose
                && entity.GetComponent<BodyPartComp>()?.TryGetDamagedPartInfo(partId, out _) == true)
                Add(entity, partId, collider.Bounds.Center, range, extendedSightRange);
    }

    void Add(ZEntity entity, int partId, Vector3 position, float range, bool extendedSightRange)
    {
        var way = position - Host.GetLocalAttrVirtualPos();
        // Measured to the edge: a way of (3, 4, 0) and a radius of 1 give 4, or 2 with extended
        // sight, which leaves out height.
        var distance = MathF.Max((extendedSightRange ? new Vector3(way.X, 0, way.Z) : way).Length - (entity.Model?.GetGoRadiusWithScale() ?? 0), 0);
        // At a range of 0 nobody passes. Those already locked are skipped, which is how the lock
        // steps on.
        if (distance >= range || lockCullingList_.Contains((entity.Uuid, partId)))
            return;
        var candidate = new Candidate(entity, partId, position, distance, 0);
        candidates_.Add(candidate with { Weight = calculateWeight(candidate, way) });
    }

    float calculateWeight(in Candidate candidate, Vector3 way)
    {
        // Without the setting or a camera the angle counts as 0, but STAngleWeightB is still
        // added.
        var isAngled = ZSettingUtility.GetSettingValueBool(EnumSettingID.CameraLockFirst, out _) && Camera.Main is { } camera && camera;
        var angle = isAngled ? Vector3.Angle(way, Camera.Main!.Transform.Forward) : 0;
        // If distance and angle bring 20 and 35, the weight is 55; rates of 0.2 for the current
        // target and 0.5 for the sphere make it 66, then 99.
        var weight = candidate.Distance * weaponParams_.STDistanceWeightA + weaponParams_.STDistanceWeightB + angle * weaponParams_.STAngleWeightA + weaponParams_.STAngleWeightB;
        if (Now <= additionalWeightEndTime_ && candidate.Entity.Uuid == Host.GetAttrTargetId() && candidate.PartId == Host.GetAttrTargetPartId())
            weight *= 1 + weaponParams_.CurTargetAdditionalRate;
        if (candidate.Distance < weaponParams_.STSphereRange)
            weight *= 1 + weaponParams_.STSphereRangeRate;
        return weight;
    }

    /// <summary>The one with the most weight whom nothing hides.</summary>
    Candidate? processTargetList(string? filterName)
    {
        // Heaviest first, so rays are cast only until one candidate passes.
        candidates_.Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
        foreach (var candidate in candidates_)
            if (!IsHidden(candidate.Entity) && ZBattleUtils.FilteringEntity(candidate.Entity, filterName)
                && (candidate.PartId == 0 || !ZPhysics.CheckCollideRayCast(HeartOf(Host), candidate.Position, ZPhysics.GroundLayerMask, out _)))
                return candidate;
        return null;
    }

    /// <summary>
    /// Only monsters can count as hidden here; scene objects pass.
    /// </summary>
    bool IsHidden(ZEntity target) =>
        target.EntType == EEntityType.EntMonster && ZPhysics.CheckCollideRayCast(HeartOf(Host), HeartOf(target), ZPhysics.GroundLayerMask, out _);

    static Vector3 EyesOf(ZEntity entity) => entity.GetLocalAttrVirtualPos() + Vector3.Up * (entity.Model?.GetAttrGoHeight() ?? 0);

    /// <summary>Where bolts leave and strike: a low wall is in their way. Bodies that have no such point stand on it, and any bump would hide them.</summary>
    static Vector3 HeartOf(ZEntity entity)
    {
        var eyes = EyesOf(entity);
        // With feet at 10 and eyes at 12 the point must lie above 11; at 10.2 the eyes are taken.
        return entity.Model?.GetLookAtPosition() is { } place && place.Y > (entity.GetLocalAttrVirtualPos().Y + eyes.Y) / 2 ? place : eyes;
    }

    /// <param name="Position">where it is measured</param>
    /// <param name="Distance">to its edge</param>
    readonly record struct Candidate(ZEntity Entity, int PartId, Vector3 Position, float Distance, float Weight);
}
