/*
 * Turns a camera's matrices into the planes, corners and one inner point of its view, which each
 * MakeCullingCameraFrustum call overwrites and GetMinimumDistanceToPoint then measures against.
 */
namespace Orvex.ZGame;

/// <summary>What a camera sees.</summary>
sealed class FrustumVolume
{
    const float Inside = 0.1f;

    public readonly Plane[] planes = new Plane[6];
    public readonly Vector3[] points = new Vector3[8];

    /// <summary>One within.</summary>
    public Vector3 middlePoint;

    public void MakeCullingCameraFrustum(Camera camera)
    {
        var toClip = camera.Projection * camera.WorldToCamera;
        FrustumPlanes.Of(toClip, planes);
        var toWorld = toClip.Inverse;
        for (var i = 0; i < points.Length; i++)
            points[i] = toWorld.MultiplyPoint(new((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1));
        middlePoint = toWorld.MultiplyPoint(new(0, 0, Inside));
    }

    /// <returns>below 0 for a point outside</returns>
    public float GetMinimumDistanceToPoint(Vector3 point)
    {
        // Being behind one side is enough to be outside, so distances of 5, 2 and -3 give -3.
        var least = float.MaxValue;
        foreach (var side in planes)
            least = MathF.Min(least, side.DistanceTo(point));
        return least;
    }
}
