using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>The textures of a body, a head or hair: details, colours, and how much each texel takes of each dye.</summary>
/// <param name="isJustUse">they are loaded ones, used as they are</param>
public sealed class ModelCombineTexData(Texture2D?[] textures, bool isJustUse) : SharedResult
{
    public Texture2D?[] CombineTex => textures;

    /// <summary>How the parts look by themselves, by the attributes that name them.</summary>
    public Dictionary<EAttrModelType, ZModelMatDefaultPropertyConfig> ModelMatDefaultPropertyConfig { get; } = [];

    public override void Release()
    {
        foreach (ref var texture in textures.AsSpan())
            if (isJustUse)
                ZResLoader.Instance.ReleaseAsset(ref texture);
            else
                VeltObject.Destroy(texture);
        foreach (var config in ModelMatDefaultPropertyConfig.Values)
        {
            var released = config;
            ZResLoader.Instance.ReleaseAsset(ref released!);
        }
    }
}
