using System.Globalization;
using Orvex.Core;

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
            CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = culture;
            CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = culture;
            var arguments = Environment.GetCommandLineArgs().Skip(1).ToArray();
            GameContext.CommandLineParams = arguments.Length > 0 ? string.Join(',', arguments) : null;
        }
    }
}
