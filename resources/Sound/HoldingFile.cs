using Microsoft.Win32.SafeHandles;

namespace ZAdareIO;

/// <summary>An open file with sounds in it, shared by all who read them.</summary>
sealed class HoldingFile(string path)
{
    public readonly string Path = path;
    public readonly SafeFileHandle Handle = File.OpenHandle(path);

    /// <summary>Open sounds and unfinished reads; changed under the handler's lock.</summary>
    public int RefCount;
}
