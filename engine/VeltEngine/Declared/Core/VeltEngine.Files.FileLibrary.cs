/*
 * Static surface for file access through search paths and packages, with set-up calls, reads and a
 * set of hot-update hashes. Reads report success as a bool and hand out a raw nint buffer with its
 * length; ReleaseStream takes such a pointer back.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine.Files;

public static class FileLibrary
{
    public static void Init() => throw null!;
    public static void UnInit() => throw null!;
    public static void SetLogCallback(Action<string> log) => throw null!;
    public static void SetupPlayMode(int mode, bool runtime, string patchFolder) => throw null!;
    public static void SetupPkg(string folder) => throw null!;
    public static void AddPkgPath(string folder) => throw null!;
    public static void GeneratePkgMapping() => throw null!;
    public static void InitPkg() => throw null!;
    public static void AddSearchPath(byte type, string path) => throw null!;
    /// <summary>
    /// The buffer is a bare nint that the garbage collector does not track, so len has to travel
    /// with it.
    /// </summary>
    public static bool ReadFile(byte type, string path, out nint buf, out int len, int offset = 0) => throw null!;
    public static bool ReadFileDirectly(string path, out nint buf, out int len, int offset = 0) => throw null!;
    public static bool ReadLua(string path, out nint buf, out int len) => throw null!;
    public static void ReleaseStream(nint buf) => throw null!;
    public static bool ExistFile(byte type, string path) => throw null!;
    public static bool GetPkgMetaBlock(out nint buf, out int len) => throw null!;
    public static void AddHotUpdateFile(uint hash) => throw null!;
    public static void ClearHotUpdateFiles() => throw null!;
}
