namespace Halvor.Rendering;

/// <summary>Where lines are drawn round things, and how strong they are.</summary>
[Serializable]
public sealed class OutlineSettings
{
    public float OutlineIntensity = 1.2f, OutlineFarIntensity = 1, OutlineIntensityDistance = 3000, OutlineWidth = 2, DepthOutlineScale = 1, DepthOutlineWidth = 1, DepthOutlineThreshold = 0.3f,
        ColorOutlineScale = 1, ColorOutlineWidth = 1, NormalOutlineScale = 2, NormalOutlineWidth = 0.5f;
    public EOutlineDebugType OutlineDebug;
    public Color OutlineColor = Color.Black;
}
