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

    readonly Dictionary<Player, Queue<long>> calls = [];

    /// <summary>Of all places to start from the first one with a way counts.</summary>
    public GetPathReply GetPath(Link link, Zproto.PathFinding.Types.GetPath call)
    {
        if (IsTooSoon(link.Player!))
            return new() { ErrCode = EErrorCode.ErrRequestTooFrequently };
        if (!PathRecords.TryRead((call.VRequest?.RequestBytes ?? ByteString.Empty).Span, out var sceneId, out var starts, out var end) || world.SceneOf(sceneId)?.Ground is not { } ground)
            return new() { ErrCode = EErrorCode.ErrPathFindingDataError };
        if (ground.FloorNear(end) < 0)
            return new() { ErrCode = EErrorCode.ErrPathFindingEndPosError };
        var error = EErrorCode.ErrPathFindingStartPosError;
        for (var i = 0; i < starts.Length; i++)
        {
            if (ground.FloorNear(starts[i]) < 0)
                continue;
            error = EErrorCode.ErrPathFindingNoPath;
            if (ground.FindEnds(starts[i], end) is var (from, to) && to >= 0 && ground.FindWay(from, to) is { Count: > 0 } way)
                return new() { ReplyBytes = ByteString.CopyFrom(PathRecords.Write(i, [.. way.Skip(1), .. EndOf(ground, to, end)])) };
        }
        return new() { ErrCode = error };
    }

    /// <summary>The way leads to the middle of a cell.</summary>
    static IEnumerable<Vector3> EndOf(Ground ground, int floor, Vector3 end) =>
        ground.Grid.FloorAt(end) == floor ? [new(end.X, ground.Grid.HeightOf(floor), end.Z)] : [];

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
