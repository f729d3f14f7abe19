/*
 * Hands the search for a file to ZDirectory, by default without subdirectories.
 */
namespace Orvex.Utility;

public static class DirectoryEx
{
    public static FileInfo? GetFile(DirectoryInfo dir, string fileName, SearchOption option = SearchOption.TopDirectoryOnly) =>
        ZDirectory.GetFile(dir, fileName, option);
}
