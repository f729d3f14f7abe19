/*
 * Deletes from the two download folders what the list lying in each folder does not name. Clean
 * opens that list through OpenMeta, reads the names and closes it again before CleanFile walks the
 * tree from the folder down. Without a readable list nothing is deleted.
 */
using DAraz;
using Halvor.Plugins.Globbin;
using Halvor.Plugins.Porpex;
using ZResource;

namespace Halvor.Plugins.HotUpdate;

// Nothing stays that the publisher's lists do not name. A file that cannot be removed is left for the next time.
partial class HotUpdatePlugin
{
    static void CleanCodeUpdate() => Clean(PorpexPlugin.DownloadPath, "CleanCodeUpdate");

    static void CleanResources() => Clean(GlobbinPlugin.DownloadPath, "CleanResources");

    static void Clean(string folder, string step)
    {
        ZDebug.LogProduct("[HotUpdate]" + step);
        try
        {
            List<string>? files;
            using (var meta = OpenMeta(folder, step))
            {
                if (meta == null)
                    return;
                files = ResourcesMetaHelper.GetResources(meta);
            }
            // Null and empty differ here: null leaves the folder alone, while an empty list clears
            // all but the names that CleanFile spares itself.
            if (files != null)
                CleanFile(new DirectoryInfo(folder), [.. files], folder);
            else
                ZDebug.LogProduct($"[HotUpdate]{step} - Verify failed");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The first file or folder that refuses ends the whole walk, not only its own step.
            ZDebug.LogError(e);
        }
    }

    internal static void CleanFile(DirectoryInfo dir, HashSet<string> fileList, string rootPath)
    {
        // The name is tested at every depth, so such a folder keeps its whole content.
        if (dir.Name == "globbin_temp" || !dir.Exists)
            return;
        foreach (var file in dir.GetFiles())
        {
            // The list is matched by path from the root with forward slashes, so sub\a.bin is
            // looked up as sub/a.bin. Upper and lower case count.
            var path = Path.GetRelativePath(rootPath, file.FullName).Replace('\\', '/');
            if (fileList.Contains(path) || path is MetaName or "ludrin_reslist.flist" or "filelist.json" or "globbin_res.eifs" || path.EndsWith(".ifs.res", StringComparison.Ordinal))
                continue;
            ZDebug.LogProduct("[HotUpdate]CleanFile - Clean: " + path);
            file.Delete();
        }
        // Folders below go first, so that one emptied by this walk no longer counts when its
        // parent is tested for emptiness.
        foreach (var below in dir.GetDirectories())
            CleanFile(below, fileList, rootPath);
        if (dir.EnumerateFileSystemInfos().Any())
            return;
        ZDebug.LogProduct("[HotUpdate]CleanFile - Clean Directory: " + dir.Name);
        dir.Delete();
    }

    static FileStream? OpenMeta(string folder, string step)
    {
        var path = Path.Combine(folder, MetaName);
        if (File.Exists(path))
            return File.OpenRead(path);
        ZDebug.LogProduct($"[HotUpdate]{step} - meta not exist at: {path}");
        return null;
    }
}
