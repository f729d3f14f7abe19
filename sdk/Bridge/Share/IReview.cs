namespace Halvor.Plugins;

/// <summary>Asks the player to rate the game in its store. Capability "Review".</summary>
public interface IReview
{
    void Review();
}
