/*
 * Hands each call of the interface to the static FileLibrary. ZFileWrapper makes an instance on
 * first use if none was set, and again after UnInitWrapper. The instance has no fields, so
 * whatever has been set up belongs to the library and not to the object.
 */
using VeltEngine.Files;

namespace ZResource;

sealed class ZFileWrapperCommon : IZFileWrapperInterface
{
    public bool Init() => FileLibrary.Init();

    public void UnInit() => FileLibrary.UnInit();

    /// <summary>
    /// The enum crosses as its number, here and in ReadFile and ExistFile, so renumbering
    /// ENativeFileType changes what the library is asked for.
    /// </summary>
    public void AddSearchPath(ENativeFileType type, string path) => FileLibrary.AddSearchPath((byte)type, path);

    public void SetupPlayMode(int playMode, bool runtime, string patchPath) => FileLibrary.SetupPlayMode(playMode, runtime, patchPath);

    public bool SetupPkg(string pkgPath) => FileLibrary.SetupPkg(pkgPath);

    public bool InitPkg() => FileLibrary.InitPkg();

    public bool AddPkgSearchPath(string path) => FileLibrary.AddPkgPath(path);

    public bool GeneratePkgMapping() => FileLibrary.GeneratePkgMapping();

    /// <summary>
    /// On success the buffer is the caller's to give back through ReleaseStream.
    /// </summary>
    public bool ReadFile(ENativeFileType type, string relativePath, out nint buffer, out int len, int offset) =>
        FileLibrary.ReadFile((byte)type, relativePath, out buffer, out len, offset);

    public bool ReadFileDirectly(string fullPath, out nint buffer, out int len, int offset) =>
        FileLibrary.ReadFileDirectly(fullPath, out buffer, out len, offset);

    public bool ReadLua(string relativePath, out nint buffer, out int len, int offset) =>
        FileLibrary.ReadLua(relativePath, out buffer, out len, offset);

    public void ReleaseStream(nint buffer) => FileLibrary.ReleaseStream(buffer);

    public bool ExistFile(ENativeFileType type, string relativePath) => FileLibrary.ExistFile((byte)type, relativePath);

    public bool GetMetaBlock(out nint buffer, out int len) => FileLibrary.GetPkgMetaBlock(out buffer, out len);

    /// <summary>
    /// Prints nothing by itself: it hands over a callback that passes messages to the engine
    /// console.
    /// </summary>
    public void ShowNativeLog() => FileLibrary.SetLogCallback(static message => EngineConsole.Log(message));

    public void ClearNativeHotUpdateFiles() => FileLibrary.ClearHotUpdateFiles();

    /// <summary>
    /// Takes the name hash, which ZFileWrapper has parsed from the downloaded file's name.
    /// </summary>
    public void MarkNativeHotUpdateFile(uint name) => FileLibrary.AddHotUpdateFile(name);
}
