/*
 * Points the engine's persistent data path into a fresh temporary folder as soon as the test
 * assembly loads, hands out new subfolders, and deletes the whole tree when the process exits.
 */
using System.Runtime.CompilerServices;
using VeltEngine;

namespace Core.Tests;

/// <summary>Keeps the tests away from the player's own files.</summary>
static class TestFolder
{
    static readonly string root = Directory.CreateTempSubdirectory("core-tests").FullName;

    [ModuleInitializer]
    internal static void Use()
    {
        Application.PersistentDataPath = Path.Combine(root, "data");
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(root, true);
    }

    public static string Make() => Directory.CreateDirectory(Path.Combine(root, Path.GetRandomFileName())).FullName;
}
