/*
 * Checks how an entity takes over a path of way points, how it stops at the end, and how a path is
 * copied, marked as changed, written and read. Send builds a path from pooled points, applies it
 * to an entity and recycles it at once, so later checks see only what the entity has kept. Each
 * test has its own scene, which Dispose ends.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex;
using Orvex.ZGame;
using ZMemory;
using Zproto;

namespace World.Tests.Movement;

public sealed class WayPointTests : IDisposable
{
    readonly Scene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void An_entity_keeps_the_path_that_it_was_last_sent_along()
    {
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
        Send(npc, 1, 2, 3);
        // The list is read after Send has recycled the path, so the entity must not depend on the
        // path that it was given.
        Assert.Equal((true, "1 2 3"), (IsOnTheWay(), Way()));
        // Pretends that the entity was under way to a later point; the new path has to begin at
        // index 0 again, or 2 would lie beyond its two points.
        npc.SetAttr(EAttrLocalType.EWayPointIndex, 2);
        Send(npc, 5, 6);
        Assert.Equal((0, "5 6"), (npc.GetAttr<int>(EAttrLocalType.EWayPointIndex), Way()));

        // Walking is set by hand, so that discarding the path has something to turn back to idle.
        npc.SetLocalAttrVirtualMoveType(EMoveType.MoveWalk);
        ZEntityHelper.DiscardWayPoint(npc);
        Assert.Equal((false, EMoveType.MoveIdle), (IsOnTheWay(), npc.GetLocalAttrVirtualMoveType()));

        bool IsOnTheWay() => npc.GetAttr<bool>(EAttrLocalType.EIsWayPointMove);
        string Way() => string.Join(' ', npc.GetAttr<ZList<ZPathWayPoint>>(EAttrLocalType.EWayPointList).Select(point => point.Position.X));
    }

    [Fact]
    public void Who_comes_to_the_end_of_a_path_has_no_speed_left()
    {
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
        Send(npc, 0.05f);
        npc.SetAttrVirtualMoveVelocity(1.5f);
        npc.SetAttr(EAttrLocalType.EAttrWalkVelocityFix, 2f);
        // A single update of 0.02 seconds has to reach the only point, at 0.05, and in the same
        // step clear the moving mark, the velocity and its correction.
        npc.GetComponent<CtrlWayPointComp>()!.Update(0.02f);
        Assert.Equal((false, 0), (npc.GetAttr<bool>(EAttrLocalType.EIsWayPointMove), npc.GetAttrVirtualMoveVelocity()));
        Assert.Equal(0, npc.GetAttr<float>(EAttrLocalType.EAttrWalkVelocityFix));
    }

    [Fact]
    public void A_copy_of_a_path_is_changed_and_written()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var way = ZObjectPool<ZPathWayItem>.Shared.Rent();
        (way.FullName, way.PathType, way.WayPointSample, way.OriginalPos) = ("town/bridge", PathType.CubicBezier, EWayPointSample.ABCBA, new(1, 2, 3));
        for (var i = 0; i < 2; i++)
        {
            var point = ZObjectPool<ZPathWayPoint>.Shared.Rent();
            (point.Position, point.OutTangent, point.LengthToNextPoint, point.MoveSpeed, point.StopTime) = (new(i, 0, 0), new(0, i, 0), 7, 2 + i, 0.5f);
            way.Points.Add(point);
        }
        var (copy, read) = (way.Clone(), ZObjectPool<ZPathWayItem>.Shared.Rent());
        // A copy does not take over the length to the next point. The 7 occurs nowhere else in the
        // text, so replacing it by 0 changes just those lengths.
        Assert.Equal(Describe(way).Replace("7", "0"), Describe(copy));
        // A change to one point marks its whole path, but not the path it was copied from;
        // clearing the mark on the path clears it on the point too.
        copy.GetPathPoint(1)!.HasChange = true;
        Assert.Equal((false, true), (way.HasChange, copy.HasChange));
        copy.HasChange = false;
        Assert.False(copy.GetPathPoint(1)!.HasChange);

        ClientPathWayJSONSerialize.PathWaySerialize(way, folder);
        // The folder in the full name becomes a folder on disk, and the last part becomes the name
        // of the file.
        var reader = new SpanReader(File.ReadAllBytes(Path.Combine(folder, "town", "bridge.bytes")));
        ClientPathWayJSONSerialize.ReadWay(ref reader, read);
        // Unlike the copy, the file keeps the lengths. The reader has to stand at the end, so
        // nothing written was left unread.
        Assert.Equal((Describe(way), reader.Length), (Describe(read), reader.Position));
        Directory.Delete(folder, true);
        foreach (var item in (ReadOnlySpan<ZPathWayItem>)[way, copy, read])
            item.Recycle();

        static string Describe(ZPathWayItem way) => $"{way.PathType} {way.WayPointSample} {way.OriginalPos}: " + string.Join(", ", way.Points.Cast<ZPathWayPoint>()
            .Select(point => $"{point.Position} {point.InTangent} {point.OutTangent} {point.LengthToNextPoint} {point.MoveSpeed} {point.StopTime}"));
    }

    static void Send(ZEntity entity, params ReadOnlySpan<float> places) => Send(entity, [.. places.ToArray().Select(place => new Vector3(place, 0, 0))]);

    /// <summary>Whoever sends it gives the path back at once.</summary>
    internal static void Send(ZEntity entity, params Vector3[] places)
    {
        var way = ZObjectPool<ZPathWayItem>.Shared.Rent();
        foreach (var place in places)
        {
            var point = ZObjectPool<ZPathWayPoint>.Shared.Rent();
            point.Position = place;
            way.Points.Add(point);
        }
        ZEntityHelper.ApplyWayPoint(way, entity);
        way.Recycle();
    }
}
