namespace ZPhysx.Velt;

/// <summary>The mesh has a place, a turn and a size of its own in the scene object.</summary>
public sealed class ConvexColliderTRSProxy : ConvexColliderProxy
{
    public Vector3 Center;
    public Quaternion Rotation = Quaternion.Identity;
    public Vector3 Scale = Vector3.One;

    public override Vector3 AdditivePosition => Center;
    public override Quaternion AdditiveRotation => Rotation;
    protected override Vector3 AdditiveScale => Scale;
}
