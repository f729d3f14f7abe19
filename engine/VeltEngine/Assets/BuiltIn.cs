namespace VeltEngine;

/// <summary>Small resources beside the program, which need no packages. The start screen and its texts live here.</summary>
public static class BuiltIn
{
    public const string FileName = "builtin.bundle";

    /// <summary>No other bundle has it.</summary>
    internal const uint BundleHash = uint.MaxValue;

    static AssetBundle? bundle;

    /// <summary>Null when there is none of this path and class.</summary>
    public static T? Load<T>(string path) where T : VeltObject
    {
        if ((bundle ??= OpenFile()) is not { } open)
            return null;
        var load = new AssetLoad(new(open.Hash, Files.NameHash.Of(path), AssetDecoder.KindOf(typeof(T))));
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
