using System.Reflection;

namespace VeltEngine;

/// <summary>Loads the assemblies that make up the client, those first that others need. 0 is success.</summary>
public static class CodePackages
{
    const int Failed = 1;

    static readonly PatchedCode code = new();

    public static int LoadBuiltIn(string name) => Load(name, () => code.LoadPart(name));

    /// <summary>Runs code that an update brought; the caller has checked whose it is. The second array is not used.</summary>
    public static int LoadPatched(byte[] code, byte[] data) => Load("of an update", () => CodePackages.code.Patch(code));

    static int Load(string name, Func<Assembly> load)
    {
        try
        {
            load();
            return 0;
        }
        catch (Exception e) when (e is IOException or BadImageFormatException or ArgumentException)
        {
            EngineConsole.LogError($"The code package {name} cannot be loaded: {e.Message}");
            return Failed;
        }
    }
}
