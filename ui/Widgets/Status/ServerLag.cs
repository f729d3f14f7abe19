using Orvex.Utility;

namespace Orvex.ZUi;

/// <summary>How long the world's server takes to answer.</summary>
static class ServerLag
{
    public const int Most = 999;
    const float Lost = 3000;

    /// <summary>Milliseconds. An answer that is long overdue counts as the most.</summary>
    public static int Now
    {
        get
        {
            var time = ZServerTime.Instance;
            return time.IsEchoSentNotReceived() && ZServerTime.GetUtcMs(DateTime.UtcNow) - time.GetWorldLastEchoSendTime() > Lost
                ? Most : (int)Math.Clamp(time.GetDelayTime(), 0, Most);
        }
    }
}
