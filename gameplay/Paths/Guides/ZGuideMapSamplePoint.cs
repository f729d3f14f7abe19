/*
 * One sampled point with the ids of its neighbours. ZGuideMapItem fills it and rewires it through
 * ReplaceConnectId while it cuts a connection into pieces.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>A place on the ways of a guide map.</summary>
public sealed class ZGuideMapSamplePoint : IObjPooled
{
    public int Id { get; set; }

    public Vector3 Position { get; set; }

    /// <summary>The samples next to it.</summary>
    public ZList<int> ConnectedIdList { get; private set; } = null!;

    /// <summary>
    /// Overwrites in place, so the order of neighbours stays. oldId must be in the list.
    /// </summary>
    public void ReplaceConnectId(int oldId, int newId) => ConnectedIdList[ConnectedIdList.IndexOf(oldId)] = newId;

    public void OnRent() => ConnectedIdList = ZList<int>.Rent();

    public void OnRecycle()
    {
        var ids = ConnectedIdList;
        ZList<int>.Return(ref ids!);
        (Id, Position, ConnectedIdList) = (0, Vector3.Zero, null!);
    }

    public void Recycle() => ZObjectPool<ZGuideMapSamplePoint>.Shared.Recycle(this);
}
