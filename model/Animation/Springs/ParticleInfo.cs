/*
 * Groups the swing values, indices, positions and rotations of one particle in a serializable
 * struct that has no logic of its own.
 */
using VeltEngine;

namespace Orvex.ZGame;

[Serializable]
public struct ParticleInfo
{
    public float m_Damping, m_Elasticity, m_Stiffness, m_Inert, m_Radius, m_BoneLength;
    public int m_Index, m_ParentIndex, m_ChildCount;
    public Vector3 m_ParentScale, m_EndOffset, m_LocalPosition, m_InitLocalPosition, m_TmpWorldPosition, m_TmpPrevWorldPosition, m_WorldPosition;
    public Quaternion m_LocalRotation, m_InitLocalRotation, m_WorldRotation;
}
