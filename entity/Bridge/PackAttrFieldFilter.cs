/*
 * Ties one attribute to its index in a pack converter and forwards its records there.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

sealed class PackAttrFieldFilter(EAttrType attrType, int index, IPackAttrComponentConverter converter) : IAttrFilter
{
    public EAttrType AttrType => attrType;

    public void ParseProto(ZPureEntity entity, Attr attr) => converter.ParseProto(entity, attr, index);
}
