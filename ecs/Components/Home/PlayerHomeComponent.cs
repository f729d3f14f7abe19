using Zproto;

namespace Orvex.ZGame.Home;

public struct PlayerHomeComponent : IDisposable
{
    public Vector3 DragControllerPosition;
    public Quaternion DragControllerRotation;
    public Vector3 DragRootOffset;
    public bool IsDragging;
    public EAdsorbSurfaceType AdsorbSurfaceType;
    public HomelandBaseInfo? HomelandBaseInfo;

    public void Dispose() => Zproto.HomelandBaseInfo.Return(ref HomelandBaseInfo);
}
