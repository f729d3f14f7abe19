using System.Runtime.CompilerServices;
using VeltEngine;

namespace Shared;

/// <summary>A folder for each run, away from the player's own files and from what other runs write.</summary>
static class TestFolder
{
    static readonly string root = Directory.CreateTempSubdirectory("vexor-tests").FullName;

    [ModuleInitializer]
    internal static void Use()
    {
        Application.PersistentDataPath = Path.Combine(root, "data");
        PassingFolder.DeleteAtEnd(root);
    }

    public static string Make() => Directory.CreateDirectory(Path.Combine(root, Path.GetRandomFileName())).FullName;
}
