/*
 * Exercises the path and directory helpers on real files. Each test works in a temporary folder of
 * its own, since xUnit creates a new instance per test case, and Dispose deletes it afterwards.
 * Put creates a file together with its parents, and Have lists a folder's files as one sorted
 * string with forward slashes, so that a whole tree can be compared at once.
 */
using Orvex.Utility;
using VeltEngine;

namespace Core.Tests;

public sealed class FolderTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("folders").FullName;

    public void Dispose() => Directory.Delete(root, true);

    string Put(string path, string text = "")
    {
        var file = Path.Combine(root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        return file;
    }

    string Have(string folder) => string.Join(' ', Directory.GetFiles(Path.Combine(root, folder), "*", SearchOption.AllDirectories)
        .Select(file => Path.GetRelativePath(Path.Combine(root, folder), file).Replace('\\', '/')).Order());

    [Fact]
    public void Patch_folder_lies_in_resources_and_exists()
    {
        var path = ZPath.GetHotUpdatePath();
        // The doubled slash is part of the expected text, so code that compares such paths as
        // strings depends on it.
        Assert.Equal(ZPath.PersistentDataPath + "/Resources//Patch/", path);
        Assert.True(Directory.Exists(path));
        Assert.Same(path, ZPath.GetHotUpdatePath());
    }

    [Fact]
    public void Shipped_data_is_where_the_platform_keeps_it()
    {
        Assert.Equal("assets://", ZPath.GetStreamingAssetsPath(false, true, PlatformKind.Android));
        Assert.StartsWith("jar:file://", ZPath.GetStreamingAssetsPath(true, true, PlatformKind.Android));
        Assert.EndsWith("/Raw/", ZPath.GetStreamingAssetsPath(platform: PlatformKind.IPhone));
        Assert.Equal("file://" + ZPath.GetStreamingAssetsPath(), ZPath.GetStreamingAssetsPath(true));
    }

    [Fact]
    public void Moved_files_keep_their_place_below_the_folder()
    {
        // The source's name comes again below it.
        Put("x/a/f");
        // The root is absolute, so this file lies at x/a/tmp/.../x/a/g on a typical system.
        // Replacing each occurrence of the source path, instead of just the leading one, would
        // send it elsewhere.
        Put($"x/a{root}/x/a/g");
        ZDirectory.MoveTo(root + "/x/a", root + "/x/b", true);
        Assert.Equal($"f {root[1..]}/x/a/g", Have("x/b"));
        Assert.Equal("", Have("x/a"));
    }

    [Fact]
    public void Moving_a_folder_to_itself_loses_nothing()
    {
        Put("a/f", "text");
        // The backslash and the trailing slash spell the same folder differently, so comparing the
        // raw strings would miss that source and target are one.
        ZDirectory.MoveTo(root + "/a", root + "\\a/", true);
        Assert.Equal("f", Have("a"));
    }

    [Fact]
    public void Copy_takes_what_matches_and_replaces_only_when_told()
    {
        Put("a/1.txt", "new");
        Put("a/2.bin");
        Put("a/s/3.txt");
        Put("b/1.txt", "old");
        // b/1.txt exists, so the copy fails unless overriding is asked for. The pattern keeps
        // 2.bin out in both calls.
        Assert.Throws<IOException>(() => ZDirectory.DirectoryCopy(root + "/a", root + "/b", true, ["*.txt"]));
        ZDirectory.DirectoryCopy(root + "/a", root + "/b", true, ["*.txt"], overrideFile: true);
        Assert.Equal("1.txt s/3.txt", Have("b"));
        Assert.Equal("new", File.ReadAllText(root + "/b/1.txt"));
        Assert.Throws<DirectoryNotFoundException>(() => ZDirectory.DirectoryCopy(root + "/none", root + "/b", true));
    }

    [Fact]
    public void Cleared_folders_stay()
    {
        Put("a/s/f");
        Assert.False(ZDirectory.IsDirectoryEmpty(root + "/a"));
        ZDirectory.ClearDirectorySafely(root + "/a");
        // Empty means without files: the subfolder s is still there and does not count.
        Assert.True(ZDirectory.IsDirectoryEmpty(root + "/a"));
        Assert.True(Directory.Exists(root + "/a/s"));
        ZDirectory.ClearDirectorySafely(root + "/none");
        Assert.Empty(ZDirectory.GetFilesSafely(root + "/none"));
    }

    [Theory]
    [InlineData("a/b", true)]
    [InlineData("a\\b.png", true)]
    [InlineData("", false)]
    [InlineData("a/../../b", false)]
    [InlineData("..\\b", false)]
    [InlineData("/b", false)]
    [InlineData("C:b", false)]
    [InlineData("link/b", false)]
    public void Names_from_outside_stay_below_their_folder(string path, bool isBelow)
    {
        // The link leads out of the root, so link/b must be refused although its text looks
        // harmless. The recursive delete in Dispose removes the link itself and does not follow
        // it.
        Directory.CreateSymbolicLink(root + "/link", Path.GetTempPath());
        Assert.Equal(isBelow ? $"{root}/{path.Replace('\\', '/')}" : null, ZPath.FindBelow(root, path));
    }
}
