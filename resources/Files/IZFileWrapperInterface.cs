/*
 * Separates ZFileWrapper, which forwards to it, from the library that does the work, so that
 * another implementation can be put in ZFileWrapper.Impl.
 */
namespace ZResource;

/// <summary>What the file layer needs of the library that finds and reads files.</summary>
public interface IZFileWrapperInterface
{
    bool Init();

    void UnInit();

    void AddSearchPath(ENativeFileType type, string path);

    void SetupPlayMode(int playMode, bool runtime, string patchPath);

    bool SetupPkg(string pkgPath);

    bool InitPkg();

    bool AddPkgSearchPath(string path);

    bool GeneratePkgMapping();

    bool ReadFile(ENativeFileType type, string relativePath, out nint buffer, out int len, int offset);

    /// <summary>
    /// True with a buffer of 0 is how ZFileWrapper.GetPtrDirectly recognises an empty file, as
    /// opposed to a missing one.
    /// </summary>
    bool ReadFileDirectly(string fullPath, out nint buffer, out int len, int offset);

    bool ReadLua(string relativePath, out nint buffer, out int len, int offset);

    /// <summary>
    /// ZFileWrapper.Release filters out 0 before it calls this.
    /// </summary>
    void ReleaseStream(nint buffer);

    bool ExistFile(ENativeFileType type, string relativePath);

    bool GetMetaBlock(out nint buffer, out int len);

    void ShowNativeLog();

    void ClearNativeHotUpdateFiles();

    void MarkNativeHotUpdateFile(uint name);
}
