namespace VeltEngine.Physics;

/// <summary>What callers know by a handle within a scene.</summary>
abstract class SceneItem
{
    public ulong Handle, UserData;

    /// <summary>Somebody wants to hear of its end.</summary>
    public bool ReportsRemoval;
}
