/*
 * Keeps a surrounding bullet's angle and radius; ZoomType is a bool here.
 */
namespace Orvex.ZGame;

public struct AttrSurroundBulletComponent
{
    public bool ZoomType;
    public float Angle;
    public float Radius;
}
