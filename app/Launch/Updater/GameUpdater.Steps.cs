using System.Reflection;
using Orvex.Core;
using VeltEngine;

namespace Orvex.Launch;

partial class GameUpdater
{
    const string NecessaryVersionKey = "NecessaryStateVersion";
    const string GameType = "Orvex.Core.Game";

    /// <summary>Each version of the program passes here once more slowly than later starts.</summary>
    static async VeltTask checkNecessary()
    {
        if (Preferences.GetString(NecessaryVersionKey) == GameContext.AppVersion)
            return;
        Preferences.SetString(NecessaryVersionKey, GameContext.AppVersion);
        await VeltTask.NextFrame();
    }

    static async VeltTask hotUpdate()
    {
        await VeltTask.NextFrame();
        GC.Collect();
    }

    async VeltTask initGame()
    {
        var package = await LoadDifferentialHybridDlls();
        GlobalParameters.ForceCollectGarbage();
        // Reading the singleton makes the game. Its type is known by name only: an update may have brought another one.
        var game = package.GetType(GameType, throwOnError: true)!;
        game.BaseType!.GetProperty("Instance")!.GetMethod!.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
        await Await(OnInitGame);
    }
}
