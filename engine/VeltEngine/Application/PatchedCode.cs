using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Runtime.Loader;

namespace VeltEngine;

/// <summary>
/// Code that an update brought, and a copy of its own of everything that uses that code: what the program loaded itself is bound
/// to the parts that it came with.
/// </summary>
sealed class PatchedCode() : AssemblyLoadContext("patched code")
{
    readonly Dictionary<string, Assembly> patches = [];
    readonly Dictionary<string, bool> affected = [];

    public Assembly Patch(byte[] code)
    {
        var assembly = LoadFromStream(new MemoryStream(code));
        patches[assembly.GetName().Name!] = assembly;
        affected.Clear();
        return assembly;
    }

    /// <summary>A part of the program, bound to the patched parts if it uses any.</summary>
    public Assembly LoadPart(string name) => Load(new AssemblyName(name)) ?? Default.LoadFromAssemblyName(new(name));

    protected override Assembly? Load(AssemblyName name) =>
        patches.TryGetValue(name.Name!, out var patch) ? patch : IsAffected(name.Name!) ? LoadFromAssemblyPath(FileOf(name.Name!)) : null;

    bool IsAffected(string name)
    {
        if (patches.Count == 0)
            return false;
        if (affected.TryGetValue(name, out var known))
            return known;
        return affected[name] = ReferencesOf(name).Any(reference => patches.ContainsKey(reference) || IsAffected(reference));
    }

    static string FileOf(string name) => Path.Combine(AppContext.BaseDirectory, name + ".dll");

    static List<string> ReferencesOf(string name)
    {
        // The runtime's own parts lie elsewhere and use none of ours.
        if (!File.Exists(FileOf(name)))
            return [];
        using var file = new PEReader(File.OpenRead(FileOf(name)));
        var metadata = file.GetMetadataReader();
        return [.. metadata.AssemblyReferences.Select(reference => metadata.GetString(metadata.GetAssemblyReference(reference).Name))];
    }
}
