/*
 * Divides the frames since the last refresh by the real seconds passed, so a late refresh still
 * counts right: 60 frames in 1.2 seconds give 50 fps.
 */
namespace Orvex.ZUi;

/// <summary>Tells developers how many frames the last second had.</summary>
public sealed class FrameRateDisplay() : ZUiStatus(1)
{
    [SerializeField] ZSdftText? label_ = null;
    int frame;
    double time;

    protected override void Refresh()
    {
        var (frames, seconds) = (Time.FrameCount - frame, Time.RealtimeSinceStartupDouble - time);
        (frame, time) = (Time.FrameCount, Time.RealtimeSinceStartupDouble);
        label_!.text = $"{frames / seconds:0} fps";
    }
}
