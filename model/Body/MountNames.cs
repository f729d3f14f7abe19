using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>Looks in what a body says of its mount points.</summary>
static class MountNames
{
    /// <param name="groups">by point, the group that it belongs to</param>
    /// <returns>whether the group has any</returns>
    public static bool TryAddGroup(Dictionary<string, string>? groups, string wanted, ZList<string> into)
    {
        var before = into.Count;
        if (groups != null)
            foreach (var (name, group) in groups)
                if (group == wanted)
                    into.Add(name);
        return into.Count > before;
    }

    /// <returns>false for a seat that there is not</returns>
    public static bool TryAddSeat(List<VehicleMountTrans>? seats, int index, ZList<string> into)
    {
        if (seats == null || (uint)index >= (uint)seats.Count)
            return false;
        foreach (var name in seats[index].TransList)
            into.Add(name);
        return true;
    }
}
