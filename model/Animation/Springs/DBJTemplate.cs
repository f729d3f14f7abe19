using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How stiff and heavy a kind of hair or cloth is; the curves say how that changes from root to tip.</summary>
public sealed class DBJTemplate : DataAsset
{
    public float m_Damping = 0.1f, m_Elasticity = 0.1f, m_Stiffness = 0.1f, m_Inert, m_Radius;
    public KeyframeCurve? m_DampingDistrib, m_ElasticityDistrib, m_StiffnessDistrib, m_InertDistrib, m_RadiusDistrib;
}
