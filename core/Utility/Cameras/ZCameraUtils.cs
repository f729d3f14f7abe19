using VeltEngine;

namespace Orvex.Utility;

public static class ZCameraUtils
{
    static readonly List<CameraFrustumPlanes> s_FrustumPlanesInfos = [];

    /// <summary>
    /// The planes that bound the camera's view: left, right, bottom, top, near, far. They are computed once a frame, so its
    /// first caller decides, and a later frame writes over the same arrays.
    /// </summary>
    public static void UpdateFrustumPlanes(Camera camera, out Plane[] planes, out Vector4[] planesV4)
    {
        var info = Find(camera);
        if (info.UpdateFrame != Time.FrameCount)
            info.Update(Time.FrameCount);
        (planes, planesV4) = (info.FrustumPlanes, info.FrustumPlanesV4);
    }

    static CameraFrustumPlanes Find(Camera camera)
    {
        for (var i = 0; i < s_FrustumPlanesInfos.Count; i++)
        {
            var info = s_FrustumPlanesInfos[i];
            if (!info.camera)
                s_FrustumPlanesInfos.RemoveAt(i--);
            else if (ReferenceEquals(info.camera, camera))
                return info;
        }
        var added = new CameraFrustumPlanes(camera);
        s_FrustumPlanesInfos.Add(added);
        return added;
    }
}
