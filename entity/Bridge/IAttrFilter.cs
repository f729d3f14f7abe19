using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Takes the records of one attribute into a component of the entity.</summary>
public interface IAttrFilter
{
    EAttrType AttrType { get; }

    void ParseProto(ZPureEntity entity, Attr attr);
}
