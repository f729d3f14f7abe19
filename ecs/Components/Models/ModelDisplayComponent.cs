/*
 * Tracks a home model while it is dragged and adsorbed: free pose, adsorbed pose and the point
 * adsorbed to are kept apart, beside collision data and flags for invalid or colliding placement.
 */
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame.Home;

public struct ModelDisplayComponent
{
    public bool IsDragging;
    public Vector3 DragPosition;
    public Quaternion DragRotation;
    public Vector3 AdsorbDragPosition;
    public bool IsAdsorbing;
    public EAdsorbTag AdsorbTag;
    public Vector3 AdsorbDir;
    public Vector3 AdsorbPosition;
    public Quaternion AdsorbRotation;
    public Vector3 AdsorbPointPosition;
    public Quaternion AdsorbPointRotation;
    public bool IsPosInvalid;
    public ECollideType CollideType;
    public NumberArray CollideData;
    public bool IsColliding;
    public float AreaRadius;
}
