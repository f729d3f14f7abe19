namespace Orvex.ZGame;

public interface IQuestTracking
{
    /// <summary>The sign that leads to the quest that the player follows.</summary>
    void EnableTrackEffect(bool enable);
}
