/*
 * Holds a virtual move type, separate from the one in LocalAttrLastMoveTypeComponent.
 */
using Zproto;

namespace Orvex.ZGame;

public struct LocalAttrVirtualMoveTypeComponent
{
    public EMoveType Value;
}
