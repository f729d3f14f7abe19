using System.Text;

namespace VeltEngine;

/// <summary>The shaders of a bundle, and the GLSL files that they include.</summary>
sealed class BundleShaders
{
    readonly Queue<(BundleEntry Entry, string Text)> shaders = new();

    /// <summary>On any thread.</summary>
    public BundleShaders(BundleFile file)
    {
        foreach (var entry in file.Entries)
            if (entry.Kind == AssetKind.ShaderInclude)
                ShaderLibrary.AddInclude(entry.Address + ".glsl", Encoding.UTF8.GetString(file.Read(entry)));
        foreach (var entry in file.Entries)
            if (entry.Kind == AssetKind.Shader)
                shaders.Enqueue((entry, Encoding.UTF8.GetString(file.Read(entry))));
    }

    /// <summary>On the main thread: makes one shader. False when none is left.</summary>
    public bool AddNext(AssetBundle bundle)
    {
        if (!shaders.TryDequeue(out var next))
            return false;
        try
        {
            bundle.Keep(new(bundle.Hash, next.Entry.Name, AssetKind.Shader), ShaderLibrary.Add(next.Entry.Address + ".shader", next.Text));
        }
        catch (Exception e) when (e is FormatException or IOException)
        {
            EngineConsole.LogError(e.Message);
        }
        return true;
    }
}
