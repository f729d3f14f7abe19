namespace Orvex.ZGame;

/// <summary>A sphere, or a capsule if it is higher than wide.</summary>
public sealed class DynamicBoneCollider : DynamicBoneColliderBase
{
    public float m_Radius = 0.5f, m_Height;

    internal override SpringCollider Now
    {
        get
        {
            var node = Node;
            var half = Axis * Math.Max(m_Height / 2 - m_Radius, 0);
            return new(node.TransformPoint(m_Center - half), node.TransformPoint(m_Center + half), m_Radius * MathF.Abs(node.LossyScale.X), false, m_Bound == Bound.Inside);
        }
    }
}
