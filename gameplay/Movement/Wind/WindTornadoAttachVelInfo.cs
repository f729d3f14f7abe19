using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Lifts and spins, the more the farther from its foot, and lets go at once.</summary>
public sealed class WindTornadoAttachVelInfo : AttachVelocityBase
{
    public float VerticalParam { get; set; }

    /// <summary>The force around the middle, in spite of its name.</summary>
    public float HorizontalToCenterParam { get; set; }

    /// <summary>The force away from the middle.</summary>
    public float HorizontalToTangentParam { get; set; }

    public override EAttachVelocitySource AttachSourceType => EAttachVelocitySource.WindTornado;

    public override Vector3 DoAddition(Vector3 curVelocity, float deltaTime, bool isEntityForward)
    {
        if (Source is not { } source)
            return Vector3.Zero;
        var way = Host.GetLocalAttrVirtualPos() - source.GetLocalAttrVirtualPos();
        return new(way.Z * HorizontalToCenterParam + way.X * HorizontalToTangentParam, way.Y * VerticalParam,
            -way.X * HorizontalToCenterParam + way.Z * HorizontalToTangentParam);
    }

    public override Vector3 DoDecline(Vector3 curVelocity, float deltaTime, bool isEntityForward) => Vector3.Zero;

    public override void Recycle() => ZObjectPool<WindTornadoAttachVelInfo>.Shared.Recycle(this);
}
