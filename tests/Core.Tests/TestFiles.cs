/*
 * Serves game files from a dictionary, so that a test can add or remove them while the code under
 * test runs.
 */
using Orvex.Utility;
using VeltEngine;

namespace Core.Tests;

/// <summary>Game files in memory. Tests that use them share the collection "game files".</summary>
sealed class TestFiles : Dictionary<string, byte[]>, IGameFiles
{
    public int Loaded { get; private set; }

    public static TestFiles Install(params (string Name, byte[] Bytes)[] files)
    {
        var source = new TestFiles();
        foreach (var (name, bytes) in files)
            source.Add(name, bytes);
        // The source is static: the latest Install serves the whole process.
        GameFiles.Source = source;
        return source;
    }

    /// <summary>
    /// A missing name gives null and no exception, leaving the caller to decide.
    /// </summary>
    public Stream? ReadStream(string fileName) => TryGetValue(fileName, out var bytes) ? new MemoryStream(bytes, false) : null;

    public VeltTask<LoadedText?> LoadTextAsync(string address, uint token, bool allowFail) => throw new NotSupportedException();

    public void ReleaseText(LoadedText text) => Loaded--;
}
