namespace Orvex.ZGame;

/// <summary>What scripts set on the camera of the game.</summary>
public interface ICameraSwitches
{
    /// <summary>Nothing of the scene is drawn.</summary>
    bool ShowUIOnly { get; }

    /// <summary>The scene of a screen is drawn in place of the game's.</summary>
    bool ShowUnrealScene { get; }

    void SetContextMember(EContextMember member, float value);

    /// <summary>While blocked, the camera stays in its state whatever happens.</summary>
    void BlockEvent(bool block);
}
