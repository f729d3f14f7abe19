/*
 * Fills the run context in layers: culture and command line, then the platform config, then the
 * launch link, and last the versions. The order matters, because the link may replace values of
 * the config, and SetupVersion compares the code update with the AppVersion and AppBuildNumber
 * that Apply has copied.
 */
using System.Globalization;
using Orvex.Core;
using VeltEngine;
using ZResource;

namespace Orvex.Launch;

/// <summary>Fills the run context from what came with the program.</summary>
public static partial class GameContextSetup
{
    extension(GameContext)
    {
        /// <summary>Once, before anything reads versions or settings.</summary>
        public static void Setup()
        {
            // Data files and servers write numbers the same way everywhere.
            var culture = CultureInfo.GetCultureInfo("en-US");
            // The defaults serve threads that set no culture of their own; the next line sets the
            // present thread explicitly.
            CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = culture;
            CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = culture;
            // The first argument is the program itself, so it is skipped. "-a -b" is kept as
            // "-a,-b", and no arguments give null rather than an empty text.
            var arguments = Environment.GetCommandLineArgs().Skip(1).ToArray();
            GameContext.CommandLineParams = arguments.Length > 0 ? string.Join(',', arguments) : null;
            // This adds a handler at each call, one reason why Setup must run only once.
            GameContext.OnChangeLoadingPriority += high => ResourceManager.Priority = high ? EResLoaderPriority.EHigh : EResLoaderPriority.EDefault;
            Apply(PlatformConfig.SetupInternal());
            ReadLaunchCommand(Application.LaunchUrl);
            GameContext.SetupVersion();
        }
    }

    /// <summary>
    /// Overwrites the environment, the domain, the channels and the switches that a link can set,
    /// so it has to run before ReadLaunchCommand. The overload that takes a string handles one link
    /// parameter.
    /// </summary>
    static void Apply(PlatformConfig config)
    {
        GameContext.AppVersion = config.AppVersion;
        GameContext.AppBuildNumber = config.Version.BuildNumber;
        GameContext.Environment = config.Environment;
        GameContext.Domain = config.Domain;
        GameContext.SuperVipSecret = config.SuperVipSecret;
        GameContext.EnableHotUpdate = config.EnableHotUpdate;
        GameContext.IsSmallPack = config.SmallPacket;
        GameContext.DefaultLanguageIdx = config.DefaultLanguage;
        GameContext.DefaultVoiceLanguageIdx = config.DefaultVoiceLanguage;
        GameContext.PorpexChannel = config.Nimbra.PorpexChannel;
        GameContext.GlobbinChannel = config.Nimbra.GlobbinChannel;
        GameContext.IsNimbraPreRelease = config.Nimbra.IsPreRelease;
    }
}
