using System.Globalization;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.SDK;

/// <summary>Where pictures go. Scripts name folders and files, partly by what servers told them: none leads out of the program's own.</summary>
static class PictureFiles
{
    /// <summary>Two within a millionth of a second have the same name.</summary>
    public static string NewName() => DateTime.UtcNow.ToString("yyyyMMddHHmmss_fff_ffffff", CultureInfo.InvariantCulture) + ".png";

    /// <summary>The program's part of the player's album.</summary>
    public static string FolderIn(string album) => Path.Combine(album, Application.Product is { Length: > 0 } product ? product : "Vexor");

    /// <exception cref="IOException">The path leads elsewhere.</exception>
    public static string Own(string path)
    {
        var full = ZPath.MakePathStandard(Path.GetFullPath(path, Application.PersistentDataPath)).TrimEnd('/');
        foreach (var folder in (ReadOnlySpan<string?>)[Application.PersistentDataPath, AndroidPlatform.FindAlbum() is { } album ? FolderIn(album) : null])
        {
            if (folder == null)
                continue;
            var root = ZPath.MakePathStandard(folder).TrimEnd('/');
            if (full.StartsWith(root + "/", StringComparison.Ordinal) && ZPath.FindBelow(root, full[(root.Length + 1)..]) is { } own)
                return own;
        }
        throw new IOException($"{path} lies outside the folders for pictures.");
    }

    /// <exception cref="IOException">The name leads elsewhere.</exception>
    public static string Below(string folder, string name) =>
        ZPath.FindBelow(folder, name) ?? throw new IOException($"{name} is no plain name below {folder}.");
}
