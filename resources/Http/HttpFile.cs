using System.Globalization;

namespace Orvex.ZGame;

/// <summary>Where downloads go. Scripts and servers name them, but none leaves the program's own folders.</summary>
static class HttpFile
{
    /// <summary>For files that may vanish between two runs.</summary>
    public static string TempHttpPath => ZPath.MakePathStandard(Application.TemporaryCachePath) + "/http";

    /// <exception cref="ArgumentException">The request names a place outside.</exception>
    public static string TargetOf(HttpRequest request)
    {
        var inFolder = request is { FileName.Length: > 0, UploadFilePath.Length: > 0 };
        var folder = inFolder ? OwnFolder(request.UploadFilePath) : TempHttpPath;
        var name = request.FileName.Length > 0 ? request.FileName : NameIn(request.Url);
        if (folder == null || !ZPath.IsPlainName(name))
            throw new ArgumentException($"{request.UploadFilePath}/{name} lies outside the folders for downloads.");
        Directory.CreateDirectory(folder);
        return folder + "/" + name;
    }

    static string? OwnFolder(string folder)
    {
        folder = ZPath.MakePathStandard(Path.GetFullPath(folder, TempHttpPath)).TrimEnd('/');
        foreach (var own in (string[])[Application.TemporaryCachePath, ZPath.PersistentDataPath])
        {
            var root = ZPath.MakePathStandard(own).TrimEnd('/');
            if (folder == root)
                return root;
            if (folder.StartsWith(root + "/", StringComparison.Ordinal))
                return ZPath.FindBelow(own, folder[(root.Length + 1)..]);
        }
        return null;
    }

    /// <summary>The last part of an address, or the one before it where the last is a mere number.</summary>
    static string NameIn(string url)
    {
        var parts = url.Split('/');
        var name = parts.Length > 1 && long.TryParse(parts[^1], CultureInfo.InvariantCulture, out _) ? parts[^2] : parts[^1];
        return string.Concat(name.Select(c => ZPath.IsPlainName(c.ToString()) || c == '.' ? c : '_'));
    }
}
