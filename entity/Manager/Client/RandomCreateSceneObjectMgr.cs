/*
 * Plans when things of a group appear and how long they stay, then carries the plan out frame by
 * frame. RandomCreateSceneObject gathers the ids that may come and draws the creation times in
 * advance. Update passes each group to Advance, which first removes what has stayed its time and
 * then lets Create draw a waiting id for each creation that is due. An id moves from Waiting to
 * Removals, and back again if the group allows reuse.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets things of a group appear for a while, at times and places that nobody can foresee. Scripts ask for it.</summary>
public sealed class RandomCreateSceneObjectMgr : ZSingleton<RandomCreateSceneObjectMgr>, ILifecycle, IUpdate
{
    const int Circle = 0;
    const float AboveGround = 0.0125f;

    readonly List<RandomCreateSceneObjectGroupData> groupDataList_ = [];

    public void Init() { }

    public void UnInit() => Clear();

    /// <summary>What stands there already stays.</summary>
    public void Clear() => groupDataList_.Clear();

    /// <param name="zoneId">0 lets each thing appear where it is configured</param>
    /// <param name="randMaxCount">one more than appear at a time</param>
    /// <param name="randCreateTime">seconds in which they come, in steps between the two times that follow</param>
    /// <param name="isReuse">what has gone may come again</param>
    public void RandomCreateSceneObject(int groupId, int zoneId, int randMinCount, int randMaxCount, float randCreateTime, float randTimeMin, float randTimeMax,
        float stayTimeMin, float stayTimeMax, bool isReuse)
    {
        // The negated comparisons refuse NaN as well. Without a positive step the loop below would
        // not use up randCreateTime.
        if (!(randTimeMin > 0) || !(randTimeMax > 0))
        {
            ZDebug.LogError("[RandomCreateSceneObjectMgr] Group {0} would never stop to appear: steps take {1} to {2} seconds.", groupId, randTimeMin, randTimeMax);
            return;
        }
        var group = new RandomCreateSceneObjectGroupData(zoneId, stayTimeMin, stayTimeMax, isReuse);
        if (SceneConfigMgr.Instance.SceneEntity?.SceneObject is { } things)
            foreach (var thing in things.Values)
                if (thing.SourceType == (int)EEntitySourceType.EntitySourceClient && thing.GroupId == groupId && thing.RefreshMode == (int)ERefreshMode.ETrigger)
                    group.Waiting.Add(thing.UId);
        var time = Time.NowDouble;
        while (randCreateTime > 0)
        {
            // With 10 seconds and steps that come out as 4, creations fall at 4, 8 and 12 seconds
            // from now: the last step may pass the end. Times only grow, so a plain queue keeps
            // them in order.
            var step = EngineRandom.Range(randTimeMin, randTimeMax);
            time += step;
            randCreateTime -= step;
            for (var count = EngineRandom.Range(randMinCount, randMaxCount); count > 0; count--)
                group.Creations.Enqueue(time);
        }
        groupDataList_.Add(group);
    }

    public void Update(float deltaTime)
    {
        // Runs backwards, so that RemoveAt does not shift groups still to be visited.
        for (var i = groupDataList_.Count - 1; i >= 0; i--)
            if (!Advance(groupDataList_[i]))
                groupDataList_.RemoveAt(i);
    }

    static bool Advance(RandomCreateSceneObjectGroupData group)
    {
        var now = Time.NowDouble;
        // Removals come first, so that an id given back here can be drawn again by a creation due
        // in the same call.
        while (group.Removals.TryPeek(out var thing, out var end) && end <= now)
        {
            group.Removals.Dequeue();
            if (group.IsReuse)
                group.Waiting.Add(thing.Id);
            ZClientEntityMgr.Instance.RemoveClientEntity(thing.Uuid, Zproto.EDisappearType.EDisappearDestroy);
        }
        while (group.Creations.TryPeek(out var time) && time <= now)
        {
            group.Creations.Dequeue();
            Create(group, now);
        }
        return group.Creations.Count > 0 || group.Removals.Count > 0;
    }

    static void Create(RandomCreateSceneObjectGroupData group, double now)
    {
        // With nothing waiting, the creation lapses; it is not put off.
        if (group.Waiting.Count == 0)
            return;
        var chosen = EngineRandom.Range(0, group.Waiting.Count);
        var id = group.Waiting[chosen];
        // If the thing already exists, this creation lapses too, but its id stays in Waiting for a
        // later one.
        if (ZClientEntityMgr.Instance.TryGetEntity(ZEntity.EntIdToUuid(EEntityType.EntSceneObject, id, isClient: true), out _))
            return;
        group.Waiting.RemoveAt(chosen);
        var uuid = ZClientEntityMgr.Instance.CreateClientEntity(id, EEntityType.EntSceneObject, pos: group.ZoneId == 0 ? null : FindPlace(group.ZoneId));
        // Ordered by end time, since a thing that came later may have to go sooner.
        group.Removals.Enqueue((id, uuid), now + EngineRandom.Range(group.StayTimeMin, group.StayTimeMax));
    }

    /// <summary>On the ground somewhere in the zone.</summary>
    static Vector3? FindPlace(int zoneId)
    {
        // Null leaves the thing at its configured place.
        if (!SceneConfigMgr.Instance.TryGetZoneEntity(zoneId, out var zone, true) || zone.ZoneParam.Length == 0)
            return null;
        // For a shape other than Circle, sizes 6 and 10 give up to 3 to either side and 5 to front
        // and back; a circle takes the first size for both.
        var (width, depth) = (zone.ZoneParam[0], zone.ZoneParam[zone.Shape == Circle || zone.ZoneParam.Length < 2 ? 0 : 1]);
        var aside = new Vector3(EngineRandom.Range(-width / 2, width / 2), 0, EngineRandom.Range(-depth / 2, depth / 2));
        var place = zone.Position.ToVector3() + Quaternion.Euler(zone.RotationX, zone.Rotation, zone.RotationZ) * aside;
        var above = place + Vector3.Up * (zone.ZoneParam.Length > 2 ? zone.ZoneParam[2] : 0);
        // If the ray meets no ground, the height of the zone itself stays.
        return ZPhysics.CheckCollideRayCast(above, Vector3.Down, ZLayerUtils.LAYER_MASK_DEFAULT, float.MaxValue, out var ground) ? place with { Y = ground.Point.Y + AboveGround } : place;
    }
}
