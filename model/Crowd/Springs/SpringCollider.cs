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
        var (along, length) = (Vector3.Dot(from, way), way.SquaredLength);
        var away = along <= 0 ? from : along >= length ? point - To : from - way * (along / length);
        var (distance, reach) = (away.SquaredLength, IsInside ? Radius - radius : Radius + radius);
        var isFree = IsInside ? reach >= 0 && distance <= reach * reach : distance >= reach * reach;
        return isFree || distance == 0 ? point : point + away * (reach / MathF.Sqrt(distance) - 1);
    }
}
