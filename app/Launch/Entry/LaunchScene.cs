using VeltEngine;
using VeltEngine.Sdft;

namespace Orvex.Launch;

/// <summary>The scene that the program starts in.</summary>
public static class LaunchScene
{
    const string Address = "launch/scene";

    /// <summary>Reads the scene in the background while the window opens.</summary>
    public static void Prepare() => Task.Run(() => Parallel.Invoke(
        () => BuiltIn.Prepare<Scenode>(Address),
        () => BuiltIn.Prepare<FontAsset>(SdftFontHandler.FontAddress)));

    /// <summary>Its objects are there when this returns, so that the first frame shows them.</summary>
    public static void Open()
    {
        var scene = BuiltIn.Load<Scenode>(Address) ?? throw new FileNotFoundException($"The launch scene {Address} is missing.");
        foreach (Transform root in scene.Transform)
            VeltObject.Instantiate(root.Scenode).Name = root.Name;
    }
}
