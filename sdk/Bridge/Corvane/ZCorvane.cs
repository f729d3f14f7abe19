using Halvor.Plugins;
using Halvor.Plugins.Corvane;

namespace Orvex.SDK.Corvane;

public static class ZCorvane
{
    public const string CAPABILITY = "Corvane";

    static ICorvane? Plugin => Plugins.GetPlugin(CAPABILITY) as ICorvane;

    /// <summary>Where the program was installed from; empty with other publishers.</summary>
    public static string InstallChannel => Plugin?.InstallChannel ?? "";

    public static void UnlockAchievement(string achievementId) => Plugin?.UnlockAchievement(achievementId);
}
