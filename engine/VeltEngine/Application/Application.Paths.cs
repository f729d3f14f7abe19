using SDL;

namespace VeltEngine;

public static partial class Application
{
    static string? persistentDataPath;

    /// <summary>
    /// The folder for the player's own files. Hosts that must not touch these set another one, before anything was read.
    /// </summary>
    public static string PersistentDataPath
    {
        get => persistentDataPath ??= FindDataFolder();
        set
        {
            Directory.CreateDirectory(value);
            persistentDataPath = value;
            Preferences.Reload();
        }
    }

    /// <summary>The folder with the content that came with the program.</summary>
    public static string StreamingAssetsPath { get; } = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>The folder for files that may vanish between two runs.</summary>
    public static string TemporaryCachePath => Directory.CreateDirectory(Path.Combine(PersistentDataPath, "Cache")).FullName;

    static string FindDataFolder()
    {
        if (EngineHost.Options is { Headless: true })
            return MakePassingFolder();
        var folder = SDL3.SDL_GetPrefPath(default, Product);
        if (string.IsNullOrEmpty(folder))
            folder = Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), $"{Product}-{Environment.UserName}")).FullName;
        return Path.TrimEndingDirectorySeparator(folder);
    }

    /// <summary>Headless runs start without settings and leave none behind.</summary>
    static string MakePassingFolder()
    {
        var folder = Directory.CreateTempSubdirectory(Product).FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            try
            {
                Directory.Delete(folder, true);
            }
            catch (IOException)
            {
                // A thread still writes there. Thrown from here it would turn a good end into a crash.
            }
        };
        return folder;
    }
}
