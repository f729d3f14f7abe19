namespace Halvor.Rendering;

[Serializable]
public sealed class SSPRFeatureConfigs
{
    /// <summary>The sky stands behind what is mirrored, if the scene has one for it.</summary>
    public bool enbaleSkyRender;
    /// <summary>Closes gaps between things that are mirrored.</summary>
    public bool enableFill;
    public bool enableBlur = true;
    /// <summary>Halves the sides of the camera's picture so often.</summary>
    public int downScale = 1;
}
