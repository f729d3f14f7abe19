using System.Globalization;

namespace Orvex.ZUi;

/// <summary>The time of the player's day, not of the world's.</summary>
public sealed class ZUiTime() : ZUiStatus(UPDATE_INTERVAL)
{
    const float UPDATE_INTERVAL = 60;

    [SerializeField] ZSdftText? labTime_ = null;

    protected override void Refresh()
    {
        Span<char> text = stackalloc char[5];
        DateTime.Now.TryFormat(text, out _, "HH:mm", CultureInfo.InvariantCulture);
        labTime_!.SetText(text);
    }
}
