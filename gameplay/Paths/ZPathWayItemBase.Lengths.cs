/*
 * Converts between places on the path and lengths along it. GetLength adds up the parts of
 * segments between two places; GetIndexAndTByLength goes the other way and uses up a length
 * segment by segment. Near a point, KeepWithinReach then corrects that result by straight
 * distances.
 */
using VeltEngine;

namespace Orvex.ZGame;

partial class ZPathWayItemBase
{
    const float Tolerance = 0.01f;

    public float GetLength(int index, int nextIndex) => GetLength(index, 0, nextIndex, 0);

    public float GetLength(int index, float t, int nextIndex, float nextT)
    {
        if (index < 0 || nextIndex < index || nextIndex > Last || index >= Last)
            return 0;
        if (index == nextIndex)
            return GetPoint(index)!.GetLengthByT(t, nextT);
        var length = nextIndex < Last ? GetPoint(nextIndex)!.GetLengthByT(nextT) : 0;
        // Only the first segment begins at t. From point 1 at 0.5 to point 3 at 0.25, with even
        // segments of 10, this adds 5 and 10 to the 2.5 counted above.
        for (var i = index; i < nextIndex; i++, t = 0)
            length += GetPoint(i)!.GetLengthByT(t, 1);
        return length;
    }

    /// <summary>Where a traveller arrives after a way along the path.</summary>
    public void GetIndexAndTByLength(int index, float t, float length, out int nextIndex, out float nextT)
    {
        (nextIndex, nextT) = (Last, 0);
        if (index == Last)
            return;
        var rest = length;
        for (var (i, from) = (index, t); i <= Last; i++, from = 0)
        {
            var point = GetPoint(i)!;
            var left = point.GetLengthByT(from, 1);
            // A length that just fills the segment goes on to the next point. If the path ends
            // first, the last point set above stands.
            if (left > rest)
            {
                nextIndex = i;
                point.GetTByLength(rest, from, out nextT, out _);
                break;
            }
            rest -= left;
        }
        if (nextIndex == index + 1 || Mathf.Approximately(nextT, 0))
            KeepWithinReach(index, t, length, ref nextIndex, ref nextT);
    }

    /// <summary>Segments that are measured as even may be passed too fast around a point: nobody gets farther than straight ahead.</summary>
    void KeepWithinReach(int index, float t, float length, ref int nextIndex, ref float nextT)
    {
        var corner = GetPoint(nextIndex, nextIndex + 1, 0);
        var toCorner = (GetPoint(index, index + 1, t) - corner).Length;
        if (Mathf.Approximately(toCorner, 0))
            return;
        float place;
        // Too short to reach the corner: from 2.5 towards point 3, 4 away, a length of 3 gives 2.5
        // + 0.75 * 0.5 = 2.875, which is point 2 at 0.875.
        if (toCorner - length > Tolerance)
        {
            var start = index + t;
            place = start + Mathf.Clamp01(length / toCorner) * (nextIndex - start);
        }
        else
        {
            var beyond = (corner - GetPoint(nextIndex, nextIndex + 1, nextT)).Length;
            var rest = length - toCorner;
            if (!(beyond - rest > Tolerance))
                return;
            // If the rest covers half of the straight distance beyond the corner, nextT is halved.
            place = nextIndex + Mathf.Clamp01(rest / beyond) * nextT;
        }
        nextIndex = (int)place;
        nextT = place - nextIndex;
    }
}
