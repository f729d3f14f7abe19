namespace VeltEngine;

/// <summary>Small resources beside the program, which need no packages. The start screen and its texts live here.</summary>
public static class BuiltIn
{
    public const string FileName = "builtin.bundle";

    /// <summary>No other bundle has it.</summary>
    internal const uint BundleHash = uint.MaxValue;

    static AssetBundle? bundle;
    static bool isMissing;

    /// <summary>Null when there is none of this path and class.</summary>
    public static T? Load<T>(string path) where T : VeltObject
    {
        // A host that stops closes all bundles; the next one opens this again.
        if (!bundle && !isMissing)
            isMissing = !(bundle = OpenFile());
        if (isMissing)
            return null;
        var load = new AssetLoad(new(BundleHash, Files.NameHash.Of(path), AssetDecoder.KindOf(typeof(T))));
        load.Prepare();
        while (!load.Step()) { }
        return AssetDecoder.Fit(load.Result, typeof(T)) as T;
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
