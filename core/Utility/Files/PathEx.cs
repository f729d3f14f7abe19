namespace Orvex.Utility;

public static class PathEx
{
    public static string MakePathStandard(string path) => ZPath.MakePathStandard(path);

    /// <summary>File dialogs belong to the editor; the game has none, and nothing is chosen.</summary>
    public static string GetPathWithOpenFilePanel(string title, string directory, string extension, string defaultName = "") => "";

    public static string GetPathWithSaveFilePanel(string title, string directory, string defaultName, string extension) => "";
}
