using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>One bone while clips are mixed. What they leave open is filled in from the bone at rest.</summary>
struct BoneMix(in LocalTransform rest, float restWeight)
{
    Vector3 position = rest.Position * restWeight, scale = rest.Scale * restWeight;
    Quaternion rotation = Times(rest.Rotation, restWeight);

    /// <summary>How much of the position, the rotation and the scale is known.</summary>
    Vector3 known = Vector3.One * restWeight;

    public void Add(in LocalTransform sample, TransformParts parts, float weight)
    {
        if ((parts & TransformParts.Position) != 0)
            (position, known.X) = (position + sample.Position * weight, known.X + weight);
        if ((parts & TransformParts.Rotation) != 0)
            (rotation, known.Y) = (Sum(rotation, sample.Rotation, weight), known.Y + weight);
        if ((parts & TransformParts.Scale) != 0)
            (scale, known.Z) = (scale + sample.Scale * weight, known.Z + weight);
    }

    /// <summary>Goes over what is there so far.</summary>
    public void AddOver(in LocalTransform sample, TransformParts parts, float weight)
    {
        if ((parts & TransformParts.Position) != 0)
            position += sample.Position * weight;
        if ((parts & TransformParts.Rotation) != 0)
            rotation = Quaternion.Normalize(new(sample.Rotation.X * weight, sample.Rotation.Y * weight, sample.Rotation.Z * weight, sample.Rotation.W)) * rotation;
        if ((parts & TransformParts.Scale) != 0)
            scale = Vector3.Scale(scale, Vector3.One * (1 - weight) + sample.Scale * weight);
    }

    public readonly LocalTransform Finish(in LocalTransform rest)
    {
        var open = Vector3.One - Vector3.Min(known, Vector3.One);
        var turn = Sum(rotation, rest.Rotation, open.Y);
        return new()
        {
            Position = position + rest.Position * open.X,
            Rotation = Quaternion.Dot(turn, turn) > 0 ? Quaternion.Normalize(turn) : rest.Rotation,
            Scale = scale + rest.Scale * open.Z,
        };
    }

    /// <summary>A rotation has two forms: the one that is nearer counts.</summary>
    static Quaternion Sum(Quaternion a, Quaternion b, float weight)
    {
        var signed = Quaternion.Dot(a, b) < 0 ? -weight : weight;
        return new(a.X + b.X * signed, a.Y + b.Y * signed, a.Z + b.Z * signed, a.W + b.W * signed);
    }

    static Quaternion Times(Quaternion q, float weight) => new(q.X * weight, q.Y * weight, q.Z * weight, q.W * weight);
}
