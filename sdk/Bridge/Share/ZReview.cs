/*
 * Asks for a store rating through the "Review" plugin, or through AndroidPlatform where there is
 * none.
 */
using DAraz;
using Halvor.Plugins;

namespace Orvex.SDK;

public static class ZReview
{
    public const string REVIEW_CAPABILITY = "Review";

    static IReview? _reviewPlugin;

    /// <summary>Asks the player to rate the game.</summary>
    public static void Review()
    {
        // Only a found plugin is kept; after null the next call looks again.
        _reviewPlugin ??= (IReview?)Plugins.GetPlugin(REVIEW_CAPABILITY);
        if (_reviewPlugin is { } plugin)
        {
            plugin.Review();
            return;
        }
        ZDebug.LogProduct("[ZHalcyra]Review - review plugin is null");
        AndroidPlatform.Review();
    }
}
