/*
 * Adds up the weighted position, rotation and scale of one bone, and keeps count of how much
 * weight each has received. The constructor puts in a share of the rest pose, Add brings in
 * samples by weight, and AddOver changes the sums reached so far. Finish gives the weight that is
 * still missing to the rest pose and writes the result over it.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>One bone while clips are mixed. What they leave open is filled in from the bone at rest. It stays in registers: four fields, and no method that is called.</summary>
struct BoneMix
{
    /// <summary>
    /// Position and scale use three lanes. The fourth may hold a stray number, which Narrow drops.
    /// </summary>
    Vector128<float> position, rotation, scale;

    /// <summary>How much of the position, the rotation and the scale is known.</summary>
    Vector128<float> known;

    /// <summary>
    /// The share of the rest pose counts as known. With a rest weight of 0.25 at position 2 and a
    /// clip of 0.75 at 6, the sum is 5 and nothing is left open.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public BoneMix(in LocalTransform rest, float restWeight) =>
        (position, rotation, scale, known) = (Wide(rest.Position) * restWeight, Wide(rest.Rotation) * restWeight, Wide(rest.Scale) * restWeight, Vector128.Create(restWeight));

    /// <param name="numbers">of the clip at this moment</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Add(in ClipRows.Track track, ReadOnlySpan<float> numbers, float weight)
    {
        // A negative index means that the clip has no such track. Four numbers are read each time,
        // even for a position or scale, so that many must follow the index.
        if (track.Rotation >= 0)
            AddRotation(Vector128.Create(numbers[track.Rotation..]), weight);
        if (track.Position >= 0)
            AddPosition(Vector128.Create(numbers[track.Position..]), weight);
        if (track.Scale >= 0)
            AddScale(Vector128.Create(numbers[track.Scale..]), weight);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Add(in LocalTransform sample, TransformParts parts, float weight)
    {
        if ((parts & TransformParts.Position) != 0)
            AddPosition(Wide(sample.Position), weight);
        if ((parts & TransformParts.Rotation) != 0)
            AddRotation(Wide(sample.Rotation), weight);
        if ((parts & TransformParts.Scale) != 0)
            AddScale(Wide(sample.Scale), weight);
    }

    /// <summary>Goes over what is there so far.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void AddOver(in LocalTransform sample, TransformParts parts, float weight)
    {
        // known stays as it is in this method, so Finish still fills in what the samples under it
        // left open.
        if ((parts & TransformParts.Position) != 0)
            position += Wide(sample.Position) * weight;
        // Weight 0 gives no turn and weight 1 the whole one. Between them the angle is not in
        // proportion: half of 90 degrees comes to about 53.
        if ((parts & TransformParts.Rotation) != 0)
            rotation = Wide(Quaternion.Normalize(new(sample.Rotation.X * weight, sample.Rotation.Y * weight, sample.Rotation.Z * weight, sample.Rotation.W)) * Unsafe.BitCast<Vector128<float>, Quaternion>(rotation));
        // The factor runs from 1 to the sample: a scale of 3 at weight 0.5 doubles what is there.
        if ((parts & TransformParts.Scale) != 0)
            scale *= Vector128<float>.One * (1 - weight) + Wide(sample.Scale) * weight;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly void Finish(ref LocalTransform rest)
    {
        // Weights that sum to more than 1 leave nothing open. Position and scale are not scaled
        // back for it.
        var open = Vector128.Max(Vector128<float>.One - known, Vector128<float>.Zero);
        rest.Position = Narrow(position + Wide(rest.Position) * open[0]);
        rest.Scale = Narrow(scale + Wide(rest.Scale) * open[2]);
        var turn = Sum(rotation, Wide(rest.Rotation), open[1]);
        // If the rotations cancel out there is no direction to normalize, and the rest rotation
        // stays.
        if (Vector128.Dot(turn, turn) is var squared and > 0)
            rest.Rotation = Unsafe.BitCast<Vector128<float>, Quaternion>(turn / MathF.Sqrt(squared));
    }

    /// <summary>
    /// Lanes 0, 1 and 2 of known belong to position, rotation and scale. Finish reads them by the
    /// same numbers.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void AddPosition(Vector128<float> value, float weight) => (position, known) = (position + value * weight, known + Vector128.CreateScalar(weight));

    /// <summary>
    /// Against an empty sum the dot product is 0, so the first rotation goes in with its sign
    /// unchanged.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void AddRotation(Vector128<float> value, float weight) => (rotation, known) = (Sum(rotation, value, weight), known + Vector128.Create(0, weight, 0, 0));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void AddScale(Vector128<float> value, float weight) => (scale, known) = (scale + value * weight, known + Vector128.Create(0, 0, weight, 0));

    /// <summary>A rotation has two forms: the one that is nearer counts.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<float> Sum(Vector128<float> a, Vector128<float> b, float weight) => a + b * (Vector128.Dot(a, b) < 0 ? -weight : weight);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<float> Wide(Quaternion q) => Unsafe.BitCast<Quaternion, Vector128<float>>(q);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<float> Wide(Vector3 v) => Unsafe.BitCast<Vector3, System.Numerics.Vector3>(v).AsVector128();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector3 Narrow(Vector128<float> v) => Unsafe.BitCast<System.Numerics.Vector3, Vector3>(v.AsVector3());
}
