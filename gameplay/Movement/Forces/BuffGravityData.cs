using Zproto;

namespace Orvex.ZGame;

/// <summary>A well that draws the player towards the entity that carries the buff, or pushes him away.</summary>
public sealed class BuffGravityData : PooledValue<BuffGravityData>
{
    public int BuffUuid;
    public EGravitationalType GravitationalType;

    /// <summary>Metres per second, at the inner radius.</summary>
    public float Strength;

    /// <summary>At the outer radius, if the strength changes on the way.</summary>
    public float StrengthLow;

    public float InternalRadius;
    public float ExternalRadius;

    /// <summary>A bit for each kind of entity, and for each relation to the carrier.</summary>
    public int EntityType, CampTargetType;

    /// <summary>Those in the air feel it too.</summary>
    public bool IsImpactHover;

    public bool IsUseWeightFactor = true;

    public static BuffGravityData Rent() => Take();

    /// <summary>Away from the carrier, at a distance.</summary>
    public float PushAt(float distance) => distance < InternalRadius || distance > ExternalRadius ? 0 : GravitationalType switch
    {
        EGravitationalType.Gravitational => -Strength,
        EGravitationalType.Repulsion => Strength,
        EGravitationalType.LinearGravitational when ExternalRadius > InternalRadius =>
            -(Strength + (distance - InternalRadius) / (ExternalRadius - InternalRadius) * (StrengthLow - Strength)),
        EGravitationalType.LinearGravitational => -Strength,
        _ => 0,
    };

    public override void OnRecycle()
    {
        BuffUuid = EntityType = CampTargetType = 0;
        GravitationalType = default;
        Strength = StrengthLow = InternalRadius = ExternalRadius = 0;
        (IsImpactHover, IsUseWeightFactor) = (false, true);
    }

    protected override void CopyTo(BuffGravityData clone)
    {
        (clone.BuffUuid, clone.GravitationalType, clone.EntityType, clone.CampTargetType) = (BuffUuid, GravitationalType, EntityType, CampTargetType);
        (clone.Strength, clone.StrengthLow, clone.InternalRadius, clone.ExternalRadius) = (Strength, StrengthLow, InternalRadius, ExternalRadius);
        (clone.IsImpactHover, clone.IsUseWeightFactor) = (IsImpactHover, IsUseWeightFactor);
    }
}
