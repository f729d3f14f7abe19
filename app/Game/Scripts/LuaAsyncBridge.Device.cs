using VeltEngine;

namespace Orvex;

public static partial class LuaAsyncBridge
{
    /// <summary>The link that opened the program.</summary>
    public static string GetAppScheme() => Application.LaunchUrl;

    public static void SystemCopy(string text = "") => SystemClipboard.Text = text;

    /// <summary>Where pictures with share codes go: the closest folder that exists, or nothing.</summary>
    public static string GetShareCodeFilePath()
    {
        var pictures = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        string[] folders = [Path.Combine(pictures, Application.Product, "ShareCode"), pictures, Application.PersistentDataPath];
        return Array.Find(folders, Directory.Exists) ?? "";
    }
}
