/*
 * Holds a mark inside the screen, or inside frame_ if there is one, by limiting its wanted place
 * in screen coordinates and converting the result back to the parent's. Init registers it with
 * ZUiRoot and UnInit takes it out again. Between them UpdateWidget moves nothing until
 * ResetLocalPos has given a place, because Init clears isCheckLimit_.
 */
using Orvex.ZUi;

namespace Orvex.ZGame;

/// <summary>A mark on a map that never leaves the screen, or the frame that the map lies in.</summary>
public sealed class WorldMapFlag : VeltBehaviour, IWidgetUpdater
{
    [SerializeField] RectTransform? frame_;

    /// <summary>Pixels that stay free at each side.</summary>
    public int LimitOffset;

    bool isValid_, isCheckLimit_;
    /// <summary>
    /// The wanted place in the parent's coordinates, which differs from the shown one while the
    /// mark is held at a side.
    /// </summary>
    Vector3 currentLocalPos_;
    RectTransform? parentRectTrans_;

    /// <summary>It waits at a side.</summary>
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
        var wanted = OnScreen(parent, currentLocalPos_);
        var (low, high) = (default(Vector2), new Vector2(Screen.Width, Screen.Height));
        if (frame_ is { Rect: var frame })
            (low, high) = (OnScreen(frame_, new(frame.X, frame.Y, 0)), OnScreen(frame_, new(frame.X + frame.Width, frame.Y + frame.Height, 0)));
        Vector2 seen = new(Limit(wanted.X, low.X, high.X), Limit(wanted.Y, low.Y, high.Y));
        // Limit returns a value within the bounds unchanged, so exact comparison is enough. A mark
        // inside takes its wanted place directly, without the way back from the screen.
        IsBorderLimit = seen != wanted;
        if (!IsBorderLimit)
            Transform.LocalPosition = currentLocalPos_;
        else if (RectUtility.ScreenToLocal(parent, seen, camera, out var local))
            Transform.LocalPosition = new(local.X, local.Y, 0);
        return false;

        Vector2 OnScreen(RectTransform rect, Vector3 place) => RectUtility.WorldToScreen(camera, rect.LocalToWorld.MultiplyPoint3x4(place));

        // With bounds 0 and 1920 and an offset of 50, 2000 becomes 1870. If the space is narrower
        // than two offsets, the lower bound wins, being applied last.
        float Limit(float at, float least, float most) => Math.Max(Math.Min(at, most - LimitOffset), least + LimitOffset);
    }
}
