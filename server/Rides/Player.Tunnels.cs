using VexorServer.Rides;
using Zproto;

namespace VexorServer.World;

// In a tunnel of wind. The client says when it enters and leaves one.
public sealed partial class Player
{
    /// <summary>0 outside.</summary>
    int tunnel;

    internal void SetTunnel(int id)
    {
        if (id != 0 && (!IsInScene || IsDead || IsLed || !RideTables.HasTunnel(id)))
            return;
        if (id != 0)
            GetOff();
        if (id != tunnel)
            Set(EAttrType.AttrTunnelId, tunnel = id);
    }

    /// <summary>Nobody takes a mount or the wind along to another place.</summary>
    void EndRides()
    {
        GetOff();
        SetTunnel(0);
    }
}
