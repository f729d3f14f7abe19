using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZUi;

/// <summary>How quickly the world's server answers, in milliseconds and as one of three pictures.</summary>
public sealed class ZUiNetState() : ZUiStatus(UPDATE_INTERVAL)
{
    const int LAG_COLOR_YELLOW = 100, LAG_COLOR_RED = 300, LAG_MAX = 999, Pictures = 3;
    const float UPDATE_INTERVAL = 1, LAG_TIMEOUT = 3000;

    /// <summary>Most answers take one of a few times.</summary>
    static readonly string?[] lagStrDict_ = new string?[LAG_MAX + 1];

    [SerializeField] ZImage? imgIcon_ = null;
    [SerializeField] ZSdftText? labLag_ = null;
    [SerializeField] Color32 greenColor_ = new(194, 233, 0, 255), yellowColor_ = new(249, 148, 59, 255), redColor_ = new(231, 119, 109, 255);

    /// <summary>From good to bad.</summary>
    [SerializeField] Sprite[] wifiIcons_ = [], mobileNetIcons_ = [];

    protected override void Refresh()
    {
        var time = ZServerTime.Instance;
        var isLost = time.IsEchoSentNotReceived() && ZServerTime.GetUtcMs(DateTime.UtcNow) - time.GetWorldLastEchoSendTime() > LAG_TIMEOUT;
        Show(isLost ? LAG_MAX : (int)Math.Clamp(time.GetDelayTime(), 0, LAG_MAX));
    }

    void Show(int lag)
    {
        var state = lag < LAG_COLOR_YELLOW ? 0 : lag < LAG_COLOR_RED ? 1 : 2;
        labLag_!.color = state == 0 ? greenColor_ : state == 1 ? yellowColor_ : redColor_;
        labLag_.text = lagStrDict_[lag] ??= $"{lag}ms";
        if (wifiIcons_.Length >= Pictures && mobileNetIcons_.Length >= Pictures)
            imgIcon_!.Sprite = (GameContext.IsPlayInPCMode ? mobileNetIcons_ : wifiIcons_)[state];
    }
}
