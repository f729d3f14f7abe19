namespace Halvor.Plugins.Corvane;

/// <summary>What only the publisher of the global edition offers. Capability "Corvane".</summary>
public interface ICorvane
{
    string InstallChannel { get; }

    void UnlockAchievement(string achievementId);
}
