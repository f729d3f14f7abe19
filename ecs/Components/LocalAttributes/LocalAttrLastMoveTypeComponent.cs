/*
 * Remembers the last move type as an EMoveType value.
 */
using Zproto;

namespace Orvex.ZGame;

public struct LocalAttrLastMoveTypeComponent
{
    public EMoveType Value;
}
