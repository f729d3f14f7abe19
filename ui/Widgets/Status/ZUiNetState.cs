using Orvex.Core;

namespace Orvex.ZUi;

/// <summary>How quickly the world's server answers, in milliseconds and as one of three pictures.</summary>
public sealed class ZUiNetState() : ZUiStatus(UPDATE_INTERVAL)
{
    const int LAG_COLOR_YELLOW = 100, LAG_COLOR_RED = 300, Pictures = 3;
    const float UPDATE_INTERVAL = 1;

    /// <summary>Most answers take one of a few times.</summary>
    static readonly string?[] lagStrDict_ = new string?[ServerLag.Most + 1];

    [SerializeField] ZImage? imgIcon_ = null;
    [SerializeField] ZSdftText? labLag_ = null;
    [SerializeField] Color32 greenColor_ = new(194, 233, 0, 255), yellowColor_ = new(249, 148, 59, 255), redColor_ = new(231, 119, 109, 255);

    /// <summary>From good to bad.</summary>
    [SerializeField] Sprite[] wifiIcons_ = [], mobileNetIcons_ = [];

    protected override void Refresh() => Show(ServerLag.Now);

    void Show(int lag)
    {
        var state = lag < LAG_COLOR_YELLOW ? 0 : lag < LAG_COLOR_RED ? 1 : 2;
        labLag_!.color = state == 0 ? greenColor_ : state == 1 ? yellowColor_ : redColor_;
        labLag_.text = lagStrDict_[lag] ??= $"{lag}ms";
        if (wifiIcons_.Length >= Pictures && mobileNetIcons_.Length >= Pictures)
            imgIcon_!.Sprite = (GameContext.IsPlayInPCMode ? mobileNetIcons_ : wifiIcons_)[state];
    }
}
