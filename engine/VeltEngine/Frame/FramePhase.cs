namespace VeltEngine;

/// <summary>The phases of a frame. Scripts pass them as numbers.</summary>
public enum FramePhase
{
    Initialization = 0, LastInitialization = 1,
    EarlyUpdate = 2, LastEarlyUpdate = 3,
    FixedUpdate = 4, LastFixedUpdate = 5,
    PreUpdate = 6, LastPreUpdate = 7,
    Update = 8, LastUpdate = 9,
    PreLateUpdate = 10, LastPreLateUpdate = 11,
    PostLateUpdate = 12, LastPostLateUpdate = 13,
}
