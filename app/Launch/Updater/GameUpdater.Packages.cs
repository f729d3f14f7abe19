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
        var patches = new CodePatches();
        foreach (var name in needLoadDlls)
        {
            var patch = await patches.Read(name);
            if (patch == null && !File.Exists(Path.Combine(AppContext.BaseDirectory, name + ".dll")))
            {
                log.Append($"{name} dll not exist\n");
                continue;
            }
            var errorCode = patch is { } update ? CodePackages.LoadPatched(update.Code, update.Data) : CodePackages.LoadBuiltIn(name);
            log.Append($"{name}, errorCode = {errorCode}, hasUpdate = {patch != null},\n");
            if (patch != null && errorCode != 0)
                CodePackages.LoadBuiltIn(name);
        }
        EngineConsole.Log(log.ToString());
        // Of several the last one came with the update.
        return AppDomain.CurrentDomain.GetAssemblies().Last(assembly => assembly.GetName().Name == needLoadDlls[^1]);
    }
}
