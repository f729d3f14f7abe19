/*
 * Counterpart of IAttrFilter for map attributes, whose records carry several entries.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <inheritdoc cref="IAttrFilter"/>
public interface IMapAttrFilter
{
    EAttrType AttrType { get; }

    void ParseProto(ZPureEntity entity, MapAttr attr);
}
