using VeltEngine;

namespace Orvex.Launch;

/// <summary>The scene that the program starts in.</summary>
public static class LaunchScene
{
    const string Address = "launch/scene";

    /// <summary>Its objects are there when this returns, so that the first frame shows them.</summary>
    public static void Open()
    {
        var scene = BuiltIn.Load<Scenode>(Address) ?? throw new FileNotFoundException($"The launch scene {Address} is missing.");
        foreach (Transform root in scene.Transform)
            VeltObject.Instantiate(root.Scenode).Name = root.Name;
    }
}
