namespace Halvor.Rendering;

public static class SceneNames
{
    /// <summary>A scene whose name goes on with "_occ..." stands on another one's ground.</summary>
    public static string LandOf(string sceneName) =>
        sceneName.IndexOf("occ", StringComparison.Ordinal) is var at and >= 2 && sceneName[at - 1] == '_' ? sceneName[..(at - 1)] : sceneName;
}
