/*
 * Describes a worn piece by its id and two colour lists. Rent gives a blank record for the caller
 * to fill; recycling blanks it again but keeps the lists.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>One piece that a model wears; an empty one clears its place.</summary>
public sealed class SingleWearData : PooledValue<SingleWearData>
{
    public int FashionID;
    public readonly ZList<Vector3> BaseColor = ZList<Vector3>.Rent();
    public readonly ZList<Vector3> AttachmentColor = ZList<Vector3>.Rent();

    public static SingleWearData Rent() => Take();

    public override void OnRecycle()
    {
        FashionID = 0;
        BaseColor.Clear();
        AttachmentColor.Clear();
    }

    protected override void CopyTo(SingleWearData clone)
    {
        clone.FashionID = FashionID;
        // Join appends, so this relies on the clone's lists being empty.
        clone.BaseColor.Join(BaseColor);
        clone.AttachmentColor.Join(AttachmentColor);
    }
}
