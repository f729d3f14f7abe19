/*
 * Keeps the last values of the character lamp and writes them to global shader properties. Both
 * SetLightInfo overloads end in UpdateLight, which sends everything but the attenuation on each
 * call; the constructor starts with the lamp switched off.
 */
namespace Halvor.Rendering;

/// <summary>Tells shaders of characters about the lamp that is theirs.</summary>
public sealed class GlobalCharacterLight
{
    static readonly int enable = Shader.PropertyId("g_CharacterLightEnable"), color = Shader.PropertyId("g_CharacterLightColor"), position = Shader.PropertyId("g_CharacterLightDirection"),
        attenuation = Shader.PropertyId("g_CharacterLightAttenuation");

    Vector3 m_position;
    float m_intensity, m_range;
    Color m_color;
    bool m_enable;

    public GlobalCharacterLight() => Shader.SetGlobalInt(enable, 0);

    public void SetLightInfo(bool active, Light light)
    {
        ArgumentNullException.ThrowIfNull(light);
        // A lamp that the engine has destroyed is not null and so gets past the check above; it
        // has no place to ask for, so the last known one stays.
        SetLightInfo(active, light.Intensity, light.Range, light.Color, light ? light.Transform.Position : m_position);
    }

    public void SetLightInfo(bool active, float intensity, float range, Color lightColor, Vector3 place)
    {
        // Has to be compared before the next statement overwrites m_range, or a change would never
        // be noticed.
        var reachesElsewhere = range != m_range;
        (m_enable, m_intensity, m_range, m_color, m_position) = (active, intensity, range, lightColor, place);
        UpdateLight(reachesElsewhere);
    }

    public void UpdateLight(bool updateAttenuation)
    {
        if (updateAttenuation)
            Shader.SetGlobalVector(attenuation, ZRenderPipeline.DistanceAttenuation(m_range));
        var shine = m_color.Linear * m_intensity;
        Shader.SetGlobalInt(enable, m_enable ? 1 : 0);
        Shader.SetGlobalVector(color, new Vector4(shine.R, shine.G, shine.B, m_range));
        Shader.SetGlobalVector(position, m_position);
    }
}
