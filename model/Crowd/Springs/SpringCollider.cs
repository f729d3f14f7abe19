namespace Orvex.ZGame;

/// <summary>What swinging bones keep outside of, or inside.</summary>
/// <param name="From">an end of a capsule, or a point of a plane</param>
/// <param name="To">the other end, or the direction of the plane</param>
public readonly record struct SpringCollider(Vector3 From, Vector3 To, float Radius, bool IsPlane, bool IsInside)
{
    /// <summary>The same in the world, for one that a bone carries.</summary>
    public SpringCollider In(in Matrix4x4 bone) =>
        this with { From = bone.MultiplyPoint3x4(From), To = IsPlane ? bone.Rotation * To : bone.MultiplyPoint3x4(To), Radius = Radius * MathF.Abs(bone.LossyScale.X) };

    /// <summary>Moves a ball to where it may be.</summary>
    public Vector3 Push(Vector3 point, float radius)
    {
        if (IsPlane)
        {
            var above = Vector3.Dot(To, point - From);
            return IsInside ? above > 0 ? point - To * above : point : above < 0 ? point - To * above : point;
        }
        var (way, from) = (To - From, point - From);
        var nearest = From + way * (way.SquaredLength > 0 ? Math.Clamp(Vector3.Dot(from, way) / way.SquaredLength, 0, 1) : 0);
        var (away, reach) = (point - nearest, IsInside ? Radius - radius : Radius + radius);
        var distance = away.Length;
        return distance > 0 && (IsInside ? distance > reach : distance < reach) ? nearest + away * (reach / distance) : point;
    }
}
