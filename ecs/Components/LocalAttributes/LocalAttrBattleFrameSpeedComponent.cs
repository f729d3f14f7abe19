/*
 * Holds a battle frame speed; a default component has 0, not 1.
 */
namespace Orvex.ZGame;

public struct LocalAttrBattleFrameSpeedComponent
{
    public float Value;
}
