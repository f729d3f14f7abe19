/*
 * Stores several attributes of one value type in one component, told apart by index.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

public interface IPackAttrComponentConverter : IAttrFilterProvider
{
    Type AttrValueType { get; }

    IAttrParser? AttrParser { get; set; }

    /// <summary>By their places in the component.</summary>
    IEnumerable<EAttrType> AttrTypes { get; }

    /// <summary>
    /// The index is the attribute's position in AttrTypes, counted from 0.
    /// </summary>
    void ParseProto(ZPureEntity entity, Attr attr, int index);
}
