/*
 * Bits that choose what draws are sorted by; CommonOpaque adds up to 59 and CommonTransparent to
 * 7.
 */
namespace VeltEngine;

[Flags]
public enum SortFlags
{
    None = 0,
    SortingLayer = 1,
    RenderQueue = 2,
    BackToFront = 4,
    QuantizedFrontToBack = 8,
    StateChanges = 16,
    CanvasOrder = 32,
    CommonOpaque = SortingLayer | RenderQueue | QuantizedFrontToBack | StateChanges | CanvasOrder,
    CommonTransparent = SortingLayer | RenderQueue | BackToFront,
}
