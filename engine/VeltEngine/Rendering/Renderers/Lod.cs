namespace VeltEngine;

/// <summary>One level of a <see cref="LodGroup"/>.</summary>
[Serializable]
public struct Lod
{
    /// <summary>It is shown while the object fills at least this share of the picture's height.</summary>
    public float ScreenHeight;
    public Renderer?[] Renderers;
}
