using System.Reflection;
using System.Runtime.Loader;
using VeltContent.Store;

namespace VeltContent;

/// <summary>
/// The program's assemblies: the classes of its components and data assets decide what content may say. They are loaded when somebody
/// asks for them.
/// </summary>
static class CodeFolder
{
    static string? folder;

    public static IEnumerable<Assembly> Assemblies
    {
        get
        {
            lock (typeof(CodeFolder))
                if (folder != null)
                    Load();
            return AppDomain.CurrentDomain.GetAssemblies().Where(assembly => !assembly.IsDynamic);
        }
    }

    public static void Use(string path) => folder = Path.GetFullPath(path);

    /// <summary>Another one for other code. The names of layers belong to it.</summary>
    public static string StampIn(string path, ContentStore store) =>
        string.Join(' ', Directory.GetFiles(path, "*.dll").Append(Path.Combine(AppContext.BaseDirectory, "layers.json")).Order(StringComparer.Ordinal).Select(store.HashOf));

    static void Load()
    {
        var from = folder!;
        folder = null;
        AssemblyLoadContext.Default.Resolving += (context, name) =>
            Path.Combine(from, name.Name + ".dll") is var path && File.Exists(path) ? context.LoadFromAssemblyPath(path) : null;
        foreach (var path in Directory.GetFiles(from, "*.dll"))
        {
            try
            {
                AssemblyLoadContext.Default.LoadFromAssemblyName(AssemblyName.GetAssemblyName(path));
            }
            catch (Exception e) when (e is BadImageFormatException or FileLoadException)
            {
                // Native libraries lie there too.
            }
        }
    }
}
