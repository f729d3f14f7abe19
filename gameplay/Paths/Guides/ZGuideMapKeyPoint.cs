/*
 * Keeps a point's place, the ids of the points it is connected to and a curve handle for each. The
 * two lists run in parallel, so an index means the same connection in both, and they must grow and
 * shrink together.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>Where ways of a guide map meet or end.</summary>
public sealed class ZGuideMapKeyPoint : TreeData
{
    public int Id { get; set; }

    public Vector3 Position { get; set; }

    public ZList<int> ConnectedIdList { get; private set; } = null!;

    /// <summary>For each connection the handle of its curve, relative to the point.</summary>
    public ZList<Vector3> TangentList { get; private set; } = null!;

    /// <summary>The point itself for one that it isn't connected to.</summary>
    public Vector3 GetTangentById(int id) => GetTangentByIndex(ConnectedIdList.IndexOf(id));

    /// <summary>
    /// Gives a place, not an offset: at (2,0,0) an offset of (1,0,0) gives (3,0,0). An index of -1
    /// becomes huge as uint and yields the point itself.
    /// </summary>
    public Vector3 GetTangentByIndex(int index) => (uint)index < (uint)TangentList.Count ? Position + TangentList[index] : Position;

    /// <summary>
    /// Takes a place and stores it as an offset, so handles move along with the point. The index
    /// must exist.
    /// </summary>
    public void SetTangentByIndex(int index, Vector3 pos) => TangentList[index] = pos - Position;

    /// <summary>
    /// Connects this end only; the other point needs the same call. The zero tangent puts the new
    /// handle on the point itself.
    /// </summary>
    public void AddConnection(ZGuideMapKeyPoint point)
    {
        if (ConnectedIdList.Contains(point.Id))
            return;
        ConnectedIdList.Add(point.Id);
        TangentList.Add(Vector3.Zero);
    }

    public void RemoveConnection(ZGuideMapKeyPoint point)
    {
        var index = ConnectedIdList.IndexOf(point.Id);
        if (index < 0)
            return;
        TangentList.RemoveAt(index);
        ConnectedIdList.RemoveAt(index);
    }

    public string ConIdsToString() => $"【{string.Join(", ", ConnectedIdList)}】";

    /// <summary>Another one at the same place, without connections.</summary>
    public ZGuideMapKeyPoint Clone(int id)
    {
        var copy = ZObjectPool<ZGuideMapKeyPoint>.Shared.Rent();
        (copy.Id, copy.Position) = (id, Position);
        return copy;
    }

    /// <summary>
    /// Lists exist only between renting and recycling, so points have to come from the pool.
    /// </summary>
    public override void OnRent() => (ConnectedIdList, TangentList) = (ZList<int>.Rent(), ZList<Vector3>.Rent());

    public override void OnRecycle()
    {
        base.OnRecycle();
        var (ids, tangents) = (ConnectedIdList, TangentList);
        ZList<int>.Return(ref ids!);
        ZList<Vector3>.Return(ref tangents!);
        (Id, Position, ConnectedIdList, TangentList) = (0, Vector3.Zero, null!, null!);
    }

    public override void Recycle() => ZObjectPool<ZGuideMapKeyPoint>.Shared.Recycle(this);
}
