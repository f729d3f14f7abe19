namespace Halvor.Rendering;

/// <summary>Effects vanish softly before the camera.</summary>
[Serializable]
public sealed class ZGlobalAreaEffectSettings
{
    public float effectAreaNear = 0.1f, effectAreaSmooth = 0.3f;
    public Texture2D? noiseTex;
}
