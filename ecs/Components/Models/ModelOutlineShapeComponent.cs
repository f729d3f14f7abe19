/*
 * Builds an outline shape request, setting render type, colour, weight and open state together.
 */
namespace Orvex.ZGame;

public partial struct ModelOutlineShapeComponent
{
    public ModelOutlineShapeComponent(uint renderType, Vector4 color, float weight, bool open) =>
        (RenderType, Color, Weight, Open) = (renderType, color, weight, open);
}
