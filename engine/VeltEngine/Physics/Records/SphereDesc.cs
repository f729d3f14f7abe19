/*
 * Plain data of a sphere collider: the common settings and a radius.
 */
namespace ZPhysx;

public struct SphereDesc
{
    public ColliderCommon CommonDesc;
    public float Radius;
}
