/*
 * Loads the build's JSON settings and passes them on to the resource code. SetupInternal fetches
 * the built-in text "config", lets Parse turn it into an object and derive AppVersion, then sets
 * NimbraConfig.Current and three static switches of ResourceManager. Those switches are copied
 * values, so changing them later on the returned object does not reach ResourceManager.
 */
using System.Text.Json;
using Orvex.Core;

namespace ZResource;

/// <summary>The settings of the build. They lie beside the program as "config".</summary>
public sealed class PlatformConfig
{
    GameContext.GameEnvironment? _env;

    public SVersion Version { get; set; } = new();
    public string AppVersion { get; private set; } = "";
    public string Platform { get; set; } = "";
    public NimbraConfig Nimbra { get; set; } = new();
    public bool EnableHotUpdate { get; set; }
    public int DefaultLanguage { get; set; }
    public int DefaultVoiceLanguage { get; set; }
    public bool PkgMode { get; set; }
    public bool SmallPacket { get; set; }
    public string Domain { get; set; } = "";

    /// <summary>Given by the publisher.</summary>
    public string SuperVipSecret { get; set; } = "";
    public string BranchInfo { get; set; } = "";

    /// <summary>The product's own servers unless the launch command names others.</summary>
    [System.Text.Json.Serialization.JsonIgnore]
    public GameContext.GameEnvironment Environment
    {
        // Null means that nobody has set it. JSON cannot set it either, because the property is
        // ignored there.
        get => _env ?? GameContext.GameEnvironment.Product;
        set => _env = value;
    }

    /// <summary>Reads the settings and hands those of the resources on.</summary>
    public static PlatformConfig SetupInternal()
    {
        var text = BuiltIn.Load<LoadedText>("config") ?? throw new FileNotFoundException("The build has no settings \"config\".");
        var config = Parse(text.Text);
        // Shares the same object, so a later change to its properties shows through both
        // references.
        NimbraConfig.Current = config.Nimbra;
        (ResourceManager.EnableHotUpdate, ResourceManager.PkgMode, ResourceManager.SmallPacket) = (config.EnableHotUpdate, config.PkgMode, config.SmallPacket);
        return config;
    }

    internal static PlatformConfig Parse(string json)
    {
        var config = JsonSerializer.Deserialize(json, PlatformConfigJson.Default.PlatformConfig) ?? throw new JsonException("The settings \"config\" are empty.");
        // The private setter keeps JSON from filling this; 1, 4 and 2 give "1.4.2", without
        // BuildNumber.
        config.AppVersion = $"{config.Version.Major}.{config.Version.Minor}.{config.Version.Patch}";
        return config;
    }
}
