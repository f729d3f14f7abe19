/*
 * Stores the kind of move speed, not the speed itself.
 */
namespace Orvex.ZGame;

public struct LocalAttrMoveSpeedTypeComponent
{
    public EMoveSpeedType Value;
}
