/*
 * Keeps the indicator's rotation; a default instance is all zeros, not identity.
 */
namespace Orvex.ZGame;

public struct IndicatorRotComponent
{
    public Quaternion Value;
}
