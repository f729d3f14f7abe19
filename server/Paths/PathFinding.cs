using Google.Protobuf;
using VexorServer.Net;
using VexorServer.World;
using Zproto;
using Vector3 = VeltEngine.Vector3;

namespace VexorServer.Paths;

/// <summary>Answers clients who ask for the way.</summary>
sealed class PathFinding(WorldChannel world, TimeProvider clock)
{
    const int MostCallsPerSecond = 2;

    /// <summary>Everybody waits while ways are found: no more of a second than this, but for the first few in it.</summary>
    const float MostSeconds = 0.3f;
    const int Few = 3;

    readonly Dictionary<Player, Queue<long>> calls = [];
    readonly StandingRoom room = new();
    long secondBegan;
    int answered;
    TimeSpan taken;

    public GetPathReply GetPath(Link link, Zproto.PathFinding.Types.GetPath call)
    {
        if (IsBusy() || IsTooSoon(link.Player!))
            return new() { ErrCode = EErrorCode.ErrRequestTooFrequently };
        var begun = clock.GetTimestamp();
        var reply = Find(link.Player!, call);
        taken += clock.GetElapsedTime(begun);
        answered++;
        return reply;
    }

    /// <summary>Of all places to start from the first one with a way counts.</summary>
    GetPathReply Find(Player player, Zproto.PathFinding.Types.GetPath call)
    {
        if (!PathRecords.TryRead((call.VRequest?.RequestBytes ?? ByteString.Empty).Span, out var sceneId, out var starts, out var end) || world.SceneOf(sceneId) is not { } scene)
            return new() { ErrCode = EErrorCode.ErrPathFindingDataError };
        // One room has no corners to go round.
        if (scene.Ground is not { } ground)
            return new() { ReplyBytes = ByteString.CopyFrom(PathRecords.Write(0, [end])) };
        if (ground.FloorNear(end) < 0)
            return new() { ErrCode = EErrorCode.ErrPathFindingEndPosError };
        var error = EErrorCode.ErrPathFindingStartPosError;
        for (var i = 0; i < starts.Length; i++)
        {
            if (ground.FloorNear(starts[i]) < 0)
                continue;
            error = EErrorCode.ErrPathFindingNoPath;
            if (Way(ground, starts[i], end) is not { } way)
                continue;
            var place = room.Find(scene, player, way.Prepend(starts[i]).ToArray(), end);
            if (place != end)
                way = Way(ground, starts[i], place) ?? way;
            return new() { ReplyBytes = ByteString.CopyFrom(PathRecords.Write(i, way)) };
        }
        return new() { ErrCode = error };
    }

    /// <summary>All corners after the start; null if there is no way.</summary>
    static Vector3[]? Way(Ground ground, Vector3 start, Vector3 end) =>
        ground.FindEnds(start, end) is var (from, to) && to >= 0 && ground.FindWay(from, to) is { Count: > 0 } way ? [.. way.Skip(1), .. EndOf(ground, to, end)] : null;

    /// <summary>The way leads to the middle of a cell.</summary>
    static IEnumerable<Vector3> EndOf(Ground ground, int floor, Vector3 end) =>
        ground.Grid.FloorAt(end) == floor ? [new(end.X, ground.Grid.HeightOf(floor), end.Z)] : [];

    bool IsBusy()
    {
        if (clock.GetElapsedTime(secondBegan).TotalSeconds >= 1)
            (secondBegan, answered, taken) = (clock.GetTimestamp(), 0, default);
        return answered >= Few && taken.TotalSeconds >= MostSeconds;
    }

    bool IsTooSoon(Player player)
    {
        if (!calls.TryGetValue(player, out var times))
            calls.Add(player, times = new());
        var now = clock.GetTimestamp();
        while (times.TryPeek(out var first) && clock.GetElapsedTime(first, now).TotalSeconds >= 1)
            times.Dequeue();
        if (times.Count >= MostCallsPerSecond)
            return true;
        times.Enqueue(now);
        return false;
    }
}
