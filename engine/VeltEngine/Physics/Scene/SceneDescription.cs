namespace VeltEngine.Physics;

/// <summary>Actors that belong together.</summary>
sealed class SceneDescription : LibraryObject
{
    public readonly List<ActorDescription> Actors = [];
}
