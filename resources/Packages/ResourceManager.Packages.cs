/*
 * Turns the package index into two lookups: bundle name to package and offset, and package number
 * to file path. InitPkg walks the index once from front to back, so its reads must keep the order
 * of the tables. It fills the static fields that the other methods share. To find a bundle,
 * GetPkgAbInfo gives the entry, whose Index then goes to GetPkgLocationByIndex.
 */
namespace ZResource;

public static partial class ResourceManager
{
    const string MetaPkgName = "meta.pkg";

    /// <summary>Larger data files are read as windows on their package.</summary>
    const int SpecialBinaryLength = 32768;

    static readonly List<string> pkgSearchPath_ = new(8);
    static readonly Dictionary<int, string> pkgMapping_ = new(8);
    static Dictionary<uint, PkgEntry> pkgDictionary_ = [];
    /// <summary>
    /// At -1, before an index is read, the loop in GeneratePkgMapping does not run at all.
    /// </summary>
    static int maxPkgCount_ = -1;

    /// <summary>The folder of the package index and the packages.</summary>
    public static string MetaPkgPath => SmallPacket ? ZPath.GetResourcesPath() : "assets://container/";

    /// <summary>Reads the package index and opens the packages. False when some of them cannot be used.</summary>
    public static bool InitPkg()
    {
        if (!ZFileWrapper.GetPkgMetaBlock(out var buffer, out var length))
        {
            ZDebug.LogError($"[PKG]初始化meta.pkg失败，请检查 {MetaPkgPath}{MetaPkgName}, 如果安卓对应目录存在,请确认apk安装启动过一次后再拷贝资源，否则可能是权限问题");
            return false;
        }
        using var reader = new BinaryReader(new ZNativeStream(buffer, length));
        maxPkgCount_ = ReadPkgCount(reader);

        var bundles = reader.ReadInt32();
        // The clamp bounds only the capacity, so a damaged count cannot reserve more entries than
        // the block has room for.
        pkgDictionary_ = new(Math.Clamp(bundles, 0, length / PkgRecord.Size));
        for (; bundles > 0; bundles--)
        {
            var bundle = PkgRecord.Read(reader);
            pkgDictionary_.Add(bundle.Name, new((uint)bundle.Offset, bundle.Package));
        }
        // The mapping needs both the count read above and this folder, and the registrations below
        // need the mapping.
        AddPkgSearchPath(MetaPkgPath, true);
        GeneratePkgMapping(true);
        var complete = ZFileWrapper.InitPkg();
        if (!complete)
            ZDebug.LogError("[PKG] native init failed...");

        ZFileWrapper.PreRegisterSpecialBinary(GetPkgLocationByIndex(0));
        // Small files are read too, as that moves the reader on; one of exactly 32768 bytes is not
        // registered.
        for (var left = reader.ReadInt32(); left > 0; left--)
            if (PkgRecord.Read(reader) is { Length: > SpecialBinaryLength } file)
                ZFileWrapper.RegisterSpecialBinary(file.Name, file.Offset, file.Length);
        ZFileWrapper.PostRegisterSpecialBinary();
        // Two tables go unused here, but the reader must be past them when the audio info is read.
        Skip(reader);
        Skip(reader);
        ZFileWrapper.PreRegisterAudio(GetPkgLocationByIndex(1));
        ZFileWrapper.RecordAllAudioInfo(reader);
        return complete;
    }

    public static void AddPkgSearchPath(string path, bool toNative)
    {
        if (pkgSearchPath_.Contains(path))
            return;
        // Order is priority, as FindPkg takes the first hit. A new folder has no effect on lookups
        // until GeneratePkgMapping runs again.
        pkgSearchPath_.Add(path);
        if (toNative)
            ZFileWrapper.AddPkgSearchPath(path);
    }

    /// <summary>Finds the file of every package.</summary>
    public static void GeneratePkgMapping(bool toNative)
    {
        if (toNative)
            ZFileWrapper.GeneratePkgMapping();
        pkgMapping_.Clear();
        for (var package = 0; package <= maxPkgCount_; package++)
            pkgMapping_[package] = FindPkg(package, pkgSearchPath_);
    }

    public static bool GetPkgAbInfo(uint name, out PkgEntry entry) => pkgDictionary_.TryGetValue(name, out entry);

    /// <returns>An empty text for a package that nobody knows.</returns>
    public static string GetPkgLocationByIndex(int index)
    {
        if (pkgMapping_.TryGetValue(index, out var path))
            return path;
        ZDebug.LogError("cannot found pkg {0}", index);
        return "";
    }

    /// <summary>The first folder that has the package counts; without any it lies inside the program.</summary>
    static string FindPkg(int package, List<string> folders)
    {
        // Folders must end with a separator, since the file name is appended directly.
        foreach (var folder in folders)
            if ($"{folder}m{package}.pkg" is var path && File.Exists(path))
                return path;
        return $"{Application.StreamingAssetsPath}/container/m{package}.pkg";
    }

    /// <summary>Leaves the reader at the first table.</summary>
    static int ReadPkgCount(BinaryReader reader)
    {
        const int countOffset = 24, digestSize = 16;
        reader.BaseStream.Seek(countOffset, SeekOrigin.Current);
        int count = reader.ReadInt16();
        // With a count of 3 the reader ends 24 + 2 + 48 = 74 bytes further on.
        reader.BaseStream.Seek(count * digestSize, SeekOrigin.Current);
        return count;
    }

    static void Skip(BinaryReader reader)
    {
        // The cast keeps a large count from overflowing int.
        if (reader.ReadInt32() is var count and > 0)
            reader.BaseStream.Seek((long)count * PkgRecord.Size, SeekOrigin.Current);
    }
}
