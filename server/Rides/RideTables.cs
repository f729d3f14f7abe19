using System.Collections.Frozen;
using VexorServer.World;
using Zproto;

namespace VexorServer.Rides;

/// <summary>What the content's tables say about mounts, as far as a server has to know it.</summary>
static class RideTables
{
    static readonly FrozenDictionary<int, (ERideType Type, int Seats)> kinds = SceneTables.Rows("VehicleBaseTable")
        .ToFrozenDictionary(row => SceneTables.Number(row, "Id"), row => ((ERideType)SceneTables.Number(row, "Type"), row.GetProperty("SeatInfo").GetArrayLength()));

    static readonly FrozenSet<int> tunnels = SceneTables.Rows("WindTunnelTable").Select(row => SceneTables.Number(row, "Id")).ToFrozenSet();

    public static bool HasTunnel(int id) => tunnels.Contains(id);

    public static ERideType TypeOf(int kind) => kinds.GetValueOrDefault(kind).Type;

    public static int SeatsOf(int kind) => kinds.GetValueOrDefault(kind).Seats;
}
