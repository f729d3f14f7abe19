using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Names of parts, and in the same order their textures.</summary>
public sealed class ZTextureNameAsset : DataAsset
{
    public List<string> TextureNameList = [];
    public List<ZTextureName> TextureNameValue = [];
}
