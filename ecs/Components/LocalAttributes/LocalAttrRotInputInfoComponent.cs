/*
 * Describes a rotation input by target, angle and whether it is continuous.
 */
namespace Orvex.ZGame;

public struct LocalAttrRotInputInfoComponent
{
    public Quaternion Target;
    public float Angle;
    public bool Continuous;
}
