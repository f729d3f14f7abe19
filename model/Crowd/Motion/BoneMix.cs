using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>One bone while clips are mixed. What they leave open is filled in from the bone at rest.</summary>
struct BoneMix(in LocalTransform rest, float restWeight)
{
    Vector3 position = rest.Position * restWeight, scale = rest.Scale * restWeight;
    Vector128<float> rotation = Wide(rest.Rotation) * restWeight;

    /// <summary>How much of the position, the rotation and the scale is known.</summary>
    Vector3 known = Vector3.One * restWeight;

    public void Add(in LocalTransform sample, TransformParts parts, float weight)
    {
        if ((parts & TransformParts.Position) != 0)
            (position, known.X) = (position + sample.Position * weight, known.X + weight);
        if ((parts & TransformParts.Rotation) != 0)
            (rotation, known.Y) = (Sum(rotation, Wide(sample.Rotation), weight), known.Y + weight);
        if ((parts & TransformParts.Scale) != 0)
            (scale, known.Z) = (scale + sample.Scale * weight, known.Z + weight);
    }

    /// <summary>Goes over what is there so far.</summary>
    public void AddOver(in LocalTransform sample, TransformParts parts, float weight)
    {
        if ((parts & TransformParts.Position) != 0)
            position += sample.Position * weight;
        if ((parts & TransformParts.Rotation) != 0)
            rotation = Wide(Quaternion.Normalize(new(sample.Rotation.X * weight, sample.Rotation.Y * weight, sample.Rotation.Z * weight, sample.Rotation.W)) * Narrow(rotation));
        if ((parts & TransformParts.Scale) != 0)
            scale = Vector3.Scale(scale, Vector3.One * (1 - weight) + sample.Scale * weight);
    }

    public readonly void Finish(ref LocalTransform rest)
    {
        rest.Position = known.X < 1 ? position + rest.Position * (1 - known.X) : position;
        rest.Scale = known.Z < 1 ? scale + rest.Scale * (1 - known.Z) : scale;
        var turn = known.Y < 1 ? Sum(rotation, Wide(rest.Rotation), 1 - known.Y) : rotation;
        if (Vector128.Dot(turn, turn) is var squared and > 0)
            rest.Rotation = Narrow(turn / MathF.Sqrt(squared));
    }

    /// <summary>A rotation has two forms: the one that is nearer counts.</summary>
    static Vector128<float> Sum(Vector128<float> a, Vector128<float> b, float weight) => a + b * (Vector128.Dot(a, b) < 0 ? -weight : weight);

    static Vector128<float> Wide(Quaternion q) => Unsafe.BitCast<Quaternion, Vector128<float>>(q);
    static Quaternion Narrow(Vector128<float> q) => Unsafe.BitCast<Vector128<float>, Quaternion>(q);
}
