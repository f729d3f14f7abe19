/*
 * Names, as bits that can be combined, the shape fields that ShapeChange may copy.
 */
namespace Orvex.Physx;

[Flags]
public enum ShapeFieldMask
{
    BoxSize = 1,
    Radius = 2,
    Height = 4,
    CapsuleDirection = 8,
    Center = 16,
}
