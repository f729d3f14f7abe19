using System.Collections.Concurrent;

namespace VeltEngine;

/// <summary>
/// All shaders by name, and the GLSL files that they include. The layer's own ones are part of its assembly, so that the
/// first screen and error messages need no content.
/// </summary>
internal static class ShaderLibrary
{
    const string OwnPrefix = "Velt/";

    static readonly Dictionary<string, Shader> shaders = [];
    static readonly ConcurrentDictionary<string, string> includes = [];

    public static Shader? Find(string name)
    {
        if (shaders.TryGetValue(name, out var shader))
            return shader;
        if (!name.StartsWith(OwnPrefix) || Resource($"velt/{name[OwnPrefix.Length..]}.shader") is not { } text)
            return null;
        return Add($"{name}.shader", text);
    }

    /// <summary>Reads a shader file; a later one of the same name takes the place of the earlier.</summary>
    public static Shader Add(string file, string text)
    {
        var shader = new Shader(ShaderReader.Read(file, text));
        return shaders[shader.Name] = shader;
    }

    /// <summary>Makes a GLSL file of the content known, under the name that shaders include it by.</summary>
    public static void AddInclude(string name, string text) => includes[name] = text;

    public static string Include(string name, string includedBy)
    {
        if (includes.TryGetValue(name, out var text))
            return text;
        text = Resource(name) ?? throw new FileNotFoundException($"{includedBy} includes {name}, which does not exist.");
        return includes.GetOrAdd(name, text);
    }

    static string? Resource(string name)
    {
        using var stream = typeof(ShaderLibrary).Assembly.GetManifestResourceStream(name);
        if (stream == null)
            return null;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
