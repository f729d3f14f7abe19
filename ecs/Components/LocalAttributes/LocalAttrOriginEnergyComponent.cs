/*
 * Holds the origin energy beside its maximum, both as floats.
 */
namespace Orvex.ZGame;

public struct LocalAttrOriginEnergyComponent
{
    public float Energy;
    public float MaxEnergy;
}
