/*
 * Keeps the indicator's position, apart from its rotation, which has its own component.
 */
namespace Orvex.ZGame;

public struct IndicatorPosComponent
{
    public Vector3 Value;
}
