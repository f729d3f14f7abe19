using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelOutlineShapeComponent
{
    public uint RenderType;
    public Vector4 Color;
    public float Weight;
    public bool Open;

    public ModelOutlineShapeComponent(uint renderType, Vector4 color, float weight, bool open) =>
        (RenderType, Color, Weight, Open) = (renderType, color, weight, open);
}
