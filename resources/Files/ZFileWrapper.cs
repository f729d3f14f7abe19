namespace ZResource;

/// <summary>
/// All files but bundles: scripts, data, sounds. Small ones are read whole through the file library; sounds and large data files
/// are opened as windows on the package that holds them. Setting up belongs to the main thread, reading to any.
/// </summary>
public static partial class ZFileWrapper
{
    static IZFileWrapperInterface? impl_;
    static bool inited_;

    /// <summary>Tests put their own library here.</summary>
    internal static IZFileWrapperInterface Impl
    {
        get => impl_ ??= new ZFileWrapperCommon();
        set => impl_ = value;
    }

    public static bool InitWrapper() => inited_ || (inited_ = Impl.Init());

    /// <summary>Which files hot updates replace stays known.</summary>
    public static void UnInitWrapper()
    {
        Impl.UnInit();
        impl_ = null;
        inited_ = false;
        binaries_ = sounds_ = PackedFiles.None;
    }

    public static void SetupPlayMode(int playMode, bool runtime, string patchPath) => Impl.SetupPlayMode(playMode, runtime, patchPath);

    /// <param name="pkgPath">The folder with the package index.</param>
    public static bool SetupPkg(string pkgPath) => Impl.SetupPkg(pkgPath);

    public static bool InitPkg() => Impl.InitPkg();

    public static bool AddPkgSearchPath(string path) => Impl.AddPkgSearchPath(path);

    public static bool GeneratePkgMapping() => Impl.GeneratePkgMapping();

    public static void AddSearchPath(ENativeFileType type, string path) => Impl.AddSearchPath(type, path);

    public static void ShowNativeLog() => Impl.ShowNativeLog();
}
