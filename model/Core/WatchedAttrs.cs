/*
 * Turns attribute types into arrays of the indices that ZAttrCreator.ToIndex gives, in the order
 * of the types.
 */
namespace Orvex.ZGame;

static class WatchedAttrs
{
    public static uint[] Of(params ReadOnlySpan<EAttrModelType> types)
    {
        var indices = new uint[types.Length];
        for (var i = 0; i < types.Length; i++)
            indices[i] = ZAttrCreator.ToIndex(types[i]);
        return indices;
    }

    public static uint[] Of(params ReadOnlySpan<EAttrLocalType> types)
    {
        var indices = new uint[types.Length];
        for (var i = 0; i < types.Length; i++)
            indices[i] = ZAttrCreator.ToIndex(types[i]);
        return indices;
    }

    /// <summary>All attributes from one number to another.</summary>
    public static uint[] Between(EAttrModelType first, EAttrModelType last)
    {
        // Both ends count: from 10 to 12 makes three. Numbers in between without a name in the
        // enum are included, and last must not lie below first.
        var indices = new uint[last - first + 1];
        for (var i = 0; i < indices.Length; i++)
            indices[i] = ZAttrCreator.ToIndex(first + i);
        return indices;
    }
}
