/*
 * Pairs the way a model sticks to ground with its collision shape data.
 */
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

public struct ModelAttrStickGroundInfoComponent
{
    public EStickGroundType StickGroundType;
    public ECollideType CollideType;
    public NumberArray CollideData;
}
