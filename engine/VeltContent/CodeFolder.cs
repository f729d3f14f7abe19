using System.Reflection;
using System.Runtime.Loader;

namespace VeltContent;

/// <summary>The program's assemblies: the classes of its components and data assets decide what content may say.</summary>
static class CodeFolder
{
    public static void Load(string folder)
    {
        folder = Path.GetFullPath(folder);
        AssemblyLoadContext.Default.Resolving += (context, name) =>
            Path.Combine(folder, name.Name + ".dll") is var path && File.Exists(path) ? context.LoadFromAssemblyPath(path) : null;
        foreach (var path in Directory.GetFiles(folder, "*.dll"))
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
