namespace Orvex;

/// <summary>Seconds that a body takes from one animation to another; -1 where nothing is said.</summary>
public interface IAnimConfig
{
    bool TryGetConfig(int fromState, int toState, string toClip, out float config);

    bool TryGetConfig(string fromClip, int toState, string toClip, out float config);
}
