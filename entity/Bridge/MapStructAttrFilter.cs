/*
 * Decodes map entries whose values are protobuf messages.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A map of messages, which belong to it.</summary>
public abstract class MapStructAttrFilter<TKey, TValue, TComponent>(IPureEntityQuery<TComponent> query)
    : MapAttrFilterBase<TKey, TValue, TComponent>(query) where TKey : struct where TValue : class, IMessage<TValue> where TComponent : struct
{
    /// <summary>
    /// A null message makes Apply in the base class log an error and leave the map's entry for that
    /// key as it was.
    /// </summary>
    private protected sealed override TValue? Decode(MapAttrValue entry) =>
        AttrCreator.ParseMapStructAttr<TKey, TValue>(entry, MapAttr<TKey, TValue>.KeyFieldCodec).Value;
}
