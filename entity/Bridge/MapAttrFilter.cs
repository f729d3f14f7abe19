/*
 * Decodes map entries with the key and value codecs of MapAttr; a struct is never null, so the
 * base class's check for a missing value always passes.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A map of plain values.</summary>
public abstract class MapAttrFilter<TKey, TValue, TComponent>(IPureEntityQuery<TComponent> query)
    : MapAttrFilterBase<TKey, TValue, TComponent>(query) where TKey : struct where TValue : struct where TComponent : struct
{
    private protected sealed override TValue Decode(MapAttrValue entry) =>
        AttrCreator.ParseMapAttr(entry, MapAttr<TKey, TValue>.KeyFieldCodec, MapAttr<TKey, TValue>.ValueFieldCodec).Value;
}
