/*
 * Keeps water depth, distance to the surface and surface normal, with notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct WaterInfoComponent
{
    public float WaterDepth;
    public float ToWaterSurfaceDis;
    public Vector3 WaterSurfaceNormal;
}
