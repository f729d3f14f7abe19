using VeltEngine;

namespace Orvex.Hud;

/// <summary>A sprite in its atlas. Vectors are left, bottom, right, top.</summary>
/// <param name="LangId">0 for the common atlas, 1 for that of the language</param>
public readonly record struct SpriteInfo(Vector4 OuterUV, Vector4 Padding, Vector4 InnerUV, Vector4 Border, int Width, int Height, byte LangId)
{
    public static SpriteInfo Of(Sprite sprite, byte langId) => new(SpriteUtility.OuterUv(sprite), SpriteUtility.Padding(sprite), SpriteUtility.InnerUv(sprite), sprite.Border,
        (int)MathF.Round(sprite.Rect.Width), (int)MathF.Round(sprite.Rect.Height), langId);

    /// <summary>False for a sprite that no atlas has.</summary>
    public bool Exists => Width > 0 && Height > 0;
}
