namespace VeltEngine;

/// <summary>Small resources beside the program, which need no packages. The start screen and its texts live here.</summary>
public static class BuiltIn
{
    public const string FileName = "builtin.bundle";

    /// <summary>No other bundle has it.</summary>
    internal const uint BundleHash = uint.MaxValue;

    static readonly Lock opening = new();
    static AssetBundle? bundle;
    static bool isMissing;

    /// <summary>Null when there is none of this path and class.</summary>
    public static T? Load<T>(string path) where T : VeltObject
    {
        if (Begin(path, typeof(T)) is not { } load)
            return null;
        while (!load.Step()) { }
        return AssetDecoder.Fit(load.Result, typeof(T)) as T;
    }

    /// <summary>Reads an asset and all that it needs, so that <see cref="Load"/> has little left to do. On any thread, before the engine starts too.</summary>
    public static void Prepare<T>(string path) where T : VeltObject => Begin(path, typeof(T));

    static AssetLoad? Begin(string path, Type type)
    {
        lock (opening)
        {
            // A host that stops closes all bundles; the next one opens this again.
            if (!bundle && !isMissing)
                isMissing = !(bundle = OpenFile());
        }
        if (isMissing)
            return null;
        var load = new AssetLoad(new(BundleHash, Files.NameHash.Of(path), AssetDecoder.KindOf(type)));
        load.Prepare();
        return load;
    }

    static AssetBundle? OpenFile()
    {
        var path = Path.Combine(AppContext.BaseDirectory, FileName);
        try
        {
            var file = new BundleFile(path, 0);
            var opened = new AssetBundle(file) { Name = FileName };
            opened.Register();
            for (var shaders = new BundleShaders(file); shaders.AddNext(opened);) { }
            return opened;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            EngineConsole.LogError(e.Message);
            return null;
        }
    }
}
