/*
 * Groups the serialized settings of a heading: definition, filter strength and bias.
 */
namespace VeltEngine.Camrig;

[Serializable]
public struct Heading
{
    public RigHeadingDefinition m_Definition;
    public int m_VelocityFilterStrength;
    public float m_Bias;
}
