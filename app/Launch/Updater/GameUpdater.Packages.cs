using System.Reflection;
using System.Text;
using VeltEngine;

namespace Orvex.Launch;

partial class GameUpdater
{
    /// <summary>The parts of the client that an update can replace, in the order in which they need each other.</summary>
    static readonly string[] needLoadDlls =
    [
        "VeltEngine.Container", "Tiderun", "Tiderun.Container",
        "Orvex.FarshoreEnv", "Orvex.Streaming", "Orvex.Table", "Orvex.ZRpcGen", "Orvex.ZCurve", "Orvex.ZPathWay", "Orvex.ZShowData",
        "Orvex.Script",
    ];

    /// <returns>The last package, which holds the game.</returns>
    static async VeltTask<Assembly> LoadDifferentialHybridDlls()
    {
        var log = new StringBuilder("加载差分热更dll：\n");
        foreach (var name in needLoadDlls)
        {
            if (!File.Exists(Path.Combine(AppContext.BaseDirectory, name + ".dll")))
            {
                log.Append($"{name} dll not exist\n");
                continue;
            }
            log.Append($"{name}, errorCode = {CodePackages.LoadBuiltIn(name)}, hasUpdate = {false},\n");
        }
        EngineConsole.Log(log.ToString());
        return AppDomain.CurrentDomain.GetAssemblies().First(assembly => assembly.GetName().Name == needLoadDlls[^1]);
    }
}
