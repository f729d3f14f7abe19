/*
 * Pairs a texture address with the render type that it applies to.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelChangeTextureComponent
{
    public uint RenderType;
    public string? TextureAddr;
}
