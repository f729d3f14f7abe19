namespace Orvex;

/// <summary>Where the player is.</summary>
public interface ICurrentScene
{
    int SceneId { get; }
    int VisualLayer { get; }
}
