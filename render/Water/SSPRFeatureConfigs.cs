namespace Halvor.Rendering;

[Serializable]
public sealed class SSPRFeatureConfigs
{
    public bool enableBlur = true;
    /// <summary>Halves the sides of the camera's picture so often.</summary>
    public int downScale = 1;
}
