namespace Halvor.HLOD;

/// <summary>How the proxies of a scene are built.</summary>
[Serializable]
public struct RMHLodScenePreset
{
    public string? SceneName;

    /// <summary>Templates of objects that belong to no proxy.</summary>
    public List<string>? ExcludeTmplets;

    public int AreaSize;
    public Vector2 lodMinMaxLoadDist;
    public bool isOutside, useOccluder;
}
