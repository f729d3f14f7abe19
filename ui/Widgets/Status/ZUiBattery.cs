namespace Orvex.ZUi;

/// <summary>How full the device's battery is. Without one it is full.</summary>
public sealed class ZUiBattery() : ZUiStatus(UPDATE_INTERVAL)
{
    const float UPDATE_INTERVAL = 10;

    [SerializeField] ZImage? imgIcon_ = null;

    protected override void Refresh() => imgIcon_!.FillAmount = SystemInfo.BatteryLevel is >= 0 and var level ? level : 1;
}
