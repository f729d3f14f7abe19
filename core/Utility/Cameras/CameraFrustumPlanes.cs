using VeltEngine;

namespace Orvex.Utility;

/// <summary>The planes that bound what a camera saw in the frame in which they were last asked for.</summary>
public sealed class CameraFrustumPlanes(Camera camera)
{
    public readonly Camera camera = camera;
    public int UpdateFrame = -1;
    public readonly Vector4[] FrustumPlanesV4 = new Vector4[6];
    public readonly Plane[] FrustumPlanes = new Plane[6];

    public void Update(int frame)
    {
        UpdateFrame = frame;
        VeltEngine.FrustumPlanes.Of(camera, FrustumPlanes);
        for (var i = 0; i < FrustumPlanes.Length; i++)
        {
            var (normal, distance) = (FrustumPlanes[i].Normal, FrustumPlanes[i].Distance);
            FrustumPlanesV4[i] = new(normal.X, normal.Y, normal.Z, distance);
        }
    }
}
