using System.Collections.Frozen;
using Zproto;

namespace VexorServer.Rides;

/// <summary>What the content's tables say about mounts, as far as a server has to know it.</summary>
static class RideTables
{
    static readonly FrozenDictionary<int, (ERideType Type, int Seats)> kinds = ContentTables.Read("VehicleBaseTable", row => row["Id"].Int, row =>
        ((ERideType)row["Type"].Int, row["SeatInfo"].Items.Count())).ToFrozenDictionary();

    static readonly FrozenSet<int> tunnels = ContentTables.Read("WindTunnelTable", row => row["Id"].Int).ToFrozenSet();

    public static bool HasTunnel(int id) => tunnels.Contains(id);

    public static ERideType TypeOf(int kind) => kinds.GetValueOrDefault(kind).Type;

    public static int SeatsOf(int kind) => kinds.GetValueOrDefault(kind).Seats;
}
