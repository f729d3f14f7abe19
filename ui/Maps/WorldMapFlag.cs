using Orvex.ZUi;

namespace Orvex.ZGame;

/// <summary>A mark on the map of the world that never leaves the screen.</summary>
public sealed class WorldMapFlag : VeltBehaviour, IWidgetUpdater
{
    /// <summary>Pixels that stay free at each side of the screen.</summary>
    public int LimitOffset;

    bool isValid_, isCheckLimit_;
    Vector3 currentLocalPos_;
    RectTransform? parentRectTrans_;

    /// <summary>It waits at the side of the screen.</summary>
    public bool IsBorderLimit { get; private set; }

    public void Init()
    {
        (isValid_, isCheckLimit_, IsBorderLimit, parentRectTrans_) = (true, false, false, Transform.Parent as RectTransform);
        ZUiRoot.Instance.RegisterUpdater(this);
    }

    public void UnInit()
    {
        (isValid_, isCheckLimit_, IsBorderLimit, parentRectTrans_) = (false, false, false, null);
        ZUiRoot.Instance.UnregisterUpdater(this);
    }

    public void ResetLocalPos(float x, float y) => (currentLocalPos_, isCheckLimit_) = (new(x, y, 0), true);

    public bool UpdateWidget(float deltaTime)
    {
        if (!isValid_ || !isCheckLimit_ || parentRectTrans_ is not { } parent)
            return false;
        var camera = ZUiRoot.Instance.UICam;
        var wanted = RectUtility.WorldToScreen(camera, parent.LocalToWorld.MultiplyPoint3x4(currentLocalPos_));
        Vector2 seen = new(Limit(wanted.X, Screen.Width), Limit(wanted.Y, Screen.Height));
        IsBorderLimit = seen != wanted;
        if (!IsBorderLimit)
            Transform.LocalPosition = currentLocalPos_;
        else if (RectUtility.ScreenToLocal(parent, seen, camera, out var local))
            Transform.LocalPosition = new(local.X, local.Y, 0);
        return false;

        float Limit(float at, float size) => Math.Max(Math.Min(at, size - LimitOffset), LimitOffset);
    }
}
