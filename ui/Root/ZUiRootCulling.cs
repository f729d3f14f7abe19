namespace Orvex.ZUi;

/// <summary>Keeps the sizes of the UI true to the screen's.</summary>
public sealed class ZUiRootCulling : VeltBehaviour
{
    Vector2Int lastScreenSize_;

    static Vector2Int ScreenSize => new(Screen.Width, Screen.Height);

    protected override void Awake() => lastScreenSize_ = ScreenSize;

    protected override void LateUpdate()
    {
        if (lastScreenSize_ == ScreenSize)
            return;
        lastScreenSize_ = ScreenSize;
        ZUiRoot.Instance.ScreenChanged();
    }
}
