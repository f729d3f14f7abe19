/*
 * Tests a moving box against still ones by shrinking it to a point and growing the others by its
 * half size. Of divides once for the whole way, so that Meets only subtracts, multiplies and
 * compares for each box. Entry and reach are counted in lengths of the direction given to Of.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>The straight way of a box, made ready to be tested against many boxes that stand still.</summary>
readonly struct BoxWay
{
    const float Still = 1e-20f;

    readonly Vector128<float> front, back, perDirection;

    BoxWay(Vector128<float> front, Vector128<float> back, Vector128<float> perDirection) =>
        (this.front, this.back, this.perDirection) = (front, back, perDirection);

    public static BoxWay Of(Vector3 origin, Vector3 direction, Vector3 extent) => new(
        (origin + extent).AsVector128(), (origin - extent).AsVector128(),
        Vector128.Create(Inverse(direction.X), Inverse(direction.Y), Inverse(direction.Z), 0));

    /// <summary>Both corners must be followed by four more bytes, whatever they hold.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Meets(ref Vector3 min, ref Vector3 max, float reach, out float entry)
    {
        // With origin 0, extent 1 and direction 1 on x, a box from 4 to 6 is entered at 3 and left
        // at 7.
        var first = (Vector128.LoadUnsafe(ref min.X) - front) * perDirection;
        var second = (Vector128.LoadUnsafe(ref max.X) - back) * perDirection;
        // The fourth lane holds foreign bytes and is overwritten: 0 keeps the entry from lying
        // behind the start, reach cuts off the way.
        var near = Vector128.MinNative(first, second).WithElement(3, 0);
        var far = Vector128.MaxNative(first, second).WithElement(3, reach);
        near = Vector128.MaxNative(near, Vector128.Shuffle(near, Vector128.Create(2, 3, 0, 1)));
        far = Vector128.MinNative(far, Vector128.Shuffle(far, Vector128.Create(2, 3, 0, 1)));
        near = Vector128.MaxNative(near, Vector128.Shuffle(near, Vector128.Create(1, 0, 3, 2)));
        far = Vector128.MinNative(far, Vector128.Shuffle(far, Vector128.Create(1, 0, 3, 2)));
        entry = near.ToScalar();
        return entry <= far.ToScalar();
    }

    /// <summary>
    /// A direction of 0 would make 0 times infinity, a NaN, for a box that just touches.
    /// </summary>
    static float Inverse(float direction) => 1 / (MathF.Abs(direction) < Still ? MathF.CopySign(Still, direction) : direction);
}
