/*
 * Moves a thing from where it stands to random points around a pivot, and at the end to a chosen
 * end position. InitData settles the starting place; Choose and ChooseEnd work out the whole way
 * from `last`, Step spends it in shares, and Anchor takes a new `last`, which must be current
 * before the next way is chosen.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Moves about a place.</summary>
[Serializable]
public sealed class RandomTranslateData : RandomData
{
    public float radius = 1;
    /// <summary>Else the place is where the thing stands at first.</summary>
    public bool specifyPivot;
    public Vector3 translatePivot;
    public bool specifyEndPosition;
    public Vector3 endPosition;

    Vector3 last, way;

    public RandomTranslateData Copy()
    {
        // The rented object may hold settings from an earlier use, so each public field must be
        // copied. `last` and `way` need no copying: InitData and the choosing methods set them.
        var copy = CopyTo(ZObjectPool<RandomTranslateData>.Shared.Rent());
        (copy.radius, copy.specifyPivot, copy.translatePivot, copy.specifyEndPosition, copy.endPosition) = (radius, specifyPivot, translatePivot, specifyEndPosition, endPosition);
        return copy;
    }

    public override void Recycle() => ZObjectPool<RandomTranslateData>.Shared.Recycle(this);

    protected override void InitData(Transform thing)
    {
        last = thing.Position;
        if (!specifyEndPosition)
            endPosition = last;
        if (!specifyPivot)
            translatePivot = last;
    }

    /// <summary>
    /// From (1, 0, 0) to a chosen (4, 0, 0) the way is (3, 0, 0); shares that sum to 1 cover just
    /// that.
    /// </summary>
    protected override void Choose() => way = RandomTransforms.GetSphereRandomPosition(translatePivot, radius) - last;
    protected override void ChooseEnd() => way = endPosition - last;
    protected override void Step(Transform thing, float share) => thing.Position += way * share;
    protected override void Anchor(Transform thing) => last = thing.Position;
}
