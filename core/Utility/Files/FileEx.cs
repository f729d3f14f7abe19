using System.Text;
using DAraz;

namespace Orvex.Utility;

/// <summary>Whole files, and the parts of their paths.</summary>
public static partial class FileEx
{
    public static void SaveText(string text, string path) => File.WriteAllText(path, text);

    /// <summary>Null, and a line in the log, when there is no such file.</summary>
    public static string? ReadText(string filePath, Encoding? encoding = null)
    {
        filePath = filePath.Replace('\\', '/');
        if (File.Exists(filePath))
            return ReadText(new FileInfo(filePath), encoding);
        ZDebug.LogError("无法找到路径" + filePath);
        return null;
    }

    /// <summary>A byte-order mark decides over the encoding.</summary>
    public static string ReadText(FileInfo file, Encoding? encoding = null) => File.ReadAllText(file.FullName, encoding ?? Encoding.UTF8);

    public static bool Compare(string file1, string file2)
    {
        if (file1 == file2)
            return true;
        using FileStream a = File.OpenRead(file1), b = File.OpenRead(file2);
        if (a.Length != b.Length)
            return false;
        Span<byte> left = stackalloc byte[4096], right = stackalloc byte[4096];
        int read;
        do
        {
            read = a.ReadAtLeast(left, left.Length, false);
            if (!left[..read].SequenceEqual(right[..b.ReadAtLeast(right, right.Length, false)]))
                return false;
        }
        while (read > 0);
        return true;
    }

    public static string GetDirectoryName(string fileName)
    {
        fileName = ZPath.MakePathStandard(fileName);
        return fileName[..fileName.LastIndexOf('/')];
    }

    public static string GetFileName(string path, char separator = '/')
    {
        path = ZPath.MakePathStandard(path);
        return path[(path.LastIndexOf(separator) + 1)..];
    }

    public static string GetFileNameWithoutExtention(string fileName, char separator = '/') => GetFilePathWithoutExtention(GetFileName(fileName, separator));

    /// <summary>The text before the last dot, wherever that stands.</summary>
    public static string GetFilePathWithoutExtention(string fileName) => fileName.LastIndexOf('.') is >= 0 and var dot ? fileName[..dot] : fileName;

    public static void AssureFileExist(string path)
    {
        if (File.Exists(path))
            return;
        Directory.CreateDirectory(GetDirectoryName(path));
        File.Create(path).Dispose();
    }

    /// <summary>Makes the folder that the path lies in.</summary>
    public static void AssureDirectoryExist(string path)
    {
        if (!File.Exists(path))
            Directory.CreateDirectory(GetDirectoryName(path));
    }

    public static void MakeFileDirectoryExist(string path)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
    }

    /// <summary>The closest such file in the folder or one above it.</summary>
    public static FileInfo? FindFileInParents(DirectoryInfo currentPath, string fileName)
    {
        for (var folder = currentPath; folder != null; folder = folder.Parent)
            if (ZDirectory.GetFile(folder, fileName) is { } file)
                return file;
        return null;
    }

    public static void DeleteFileSafely(string path)
    {
        if (File.Exists(path))
            File.Delete(path);
    }
}
