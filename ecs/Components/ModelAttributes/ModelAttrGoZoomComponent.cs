namespace Orvex.ZGame;

public struct ModelAttrGoZoomComponent
{
    public bool IsZooming;
    public float ZoomTargetScale;

    /// <summary>Per second; at 0 a new scale applies at once.</summary>
    public float ZoomSpeed;
    public float ZoomStartScale;
    public double ZoomStartTime;
}
