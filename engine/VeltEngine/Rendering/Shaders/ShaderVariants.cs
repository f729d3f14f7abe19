namespace VeltEngine;

/// <summary>Programs that are worth compiling before anything is drawn with them.</summary>
public sealed class ShaderVariants : DataAsset
{
    [SerializeField] ShaderVariant[] variants_ = [];

    int compiled;

    public int Count => variants_.Length;

    /// <summary>True when all are compiled.</summary>
    public bool WarmUp(int atMost = int.MaxValue)
    {
        // Without a device nothing is ever compiled.
        if (!GraphicsDevice.HasGl)
            return true;
        for (; compiled < variants_.Length && atMost > 0; atMost--)
            variants_[compiled++].Compile();
        return compiled == variants_.Length;
    }
}
