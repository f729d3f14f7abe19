/*
 * Tells which type of ride the entity uses.
 */
using Zproto;

namespace Orvex.ZGame;

public struct RideTypeComponent
{
    public ERideType RideType;
}
