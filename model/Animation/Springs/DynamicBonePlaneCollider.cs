namespace Orvex.ZGame;

/// <summary>A plane, with the outside where its axis points.</summary>
public sealed class DynamicBonePlaneCollider : DynamicBoneColliderBase
{
    internal override SpringCollider Now => new(Node.TransformPoint(m_Center), Node.Rotation * Axis, 0, true, m_Bound == Bound.Inside);
}
