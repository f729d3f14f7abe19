/*
 * Carries the dissolve amount; ApplyColor tells whether the colour goes with it.
 */
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelDissolutionComponent
{
    public float Value;
    public Color Color;
    public bool ApplyColor;
    public uint RendererType;
}
