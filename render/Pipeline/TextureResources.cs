namespace Halvor.Rendering;

/// <summary>Pictures that full-screen effects choose from.</summary>
[Serializable]
public sealed class TextureResources
{
    public Texture2D?[] defaultFilmGrainTexture = [], defaultDitheringTexture = [];
}
