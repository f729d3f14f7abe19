/*
 * Flags whether an entity is shapeshifted; it is not marked NotifyChanged.
 */
namespace Orvex.ZGame;

public struct ShapeshiftComponent
{
    public bool IsInShapeShift;
}
