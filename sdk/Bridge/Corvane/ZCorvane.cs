/*
 * Forwards calls to the plugin registered for "Corvane". It is looked up at each use and tested
 * for two interfaces separately, so a plugin without the Discord part still serves the rest. Where
 * the interface is missing, actions do nothing and queries answer with an empty string or false.
 */
using Halvor.Plugins;
using Halvor.Plugins.Corvane;

namespace Orvex.SDK.Corvane;

/// <summary>What only the publisher of the global edition offers; elsewhere nothing happens.</summary>
public sealed class ZCorvane
{
    public const string CAPABILITY = "Corvane";

    static ICorvane? Plugin => Plugins.GetPlugin(CAPABILITY) as ICorvane;
    static ICorvaneDiscord? Discord => Plugins.GetPlugin(CAPABILITY) as ICorvaneDiscord;

    /// <summary>Where the program was installed from; empty with other publishers.</summary>
    public static string InstallChannel => Plugin?.InstallChannel ?? "";

    public static void UnlockAchievement(string achievementId) => Plugin?.UnlockAchievement(achievementId);

    /// <summary>
    /// Without a plugin that has the Discord part, the callback is not invoked.
    /// </summary>
    public static void CorvaneDiscordStartLogin(string detail, string state, Action<bool>? callback) => Discord?.CorvaneDiscordStartLogin(detail, state, callback);

    public static void CorvaneDiscordAutoSilentLogin() => Discord?.CorvaneDiscordAutoSilentLogin();

    public static void CorvaneDiscordUpdateActivity(string detail, string state, Action<bool>? callback) => Discord?.CorvaneDiscordUpdateActivity(detail, state, callback);

    public static bool CorvaneDiscordHasToken() => Discord?.CorvaneDiscordHasToken() ?? false;
}
