/*
 * Holds the client's far cull flag, false by default.
 */
namespace Orvex.ZGame;

public struct LocalAttrClientFarCull
{
    public bool Value;
}
