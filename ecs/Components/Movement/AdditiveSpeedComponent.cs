/*
 * Pairs an added speed with the move type that it inherits.
 */
using Zproto;

namespace Orvex.ZGame;

public struct AdditiveSpeedComponent
{
    public float Value;
    public EMoveType InheritMoveType;
}
