namespace Halvor.HLOD;

/// <summary>A level of detail.</summary>
[Serializable]
public struct RMLodInfo
{
    /// <summary>The share of faces left of the level before; or the height on the screen, where levels are made from that.</summary>
    public float reduceRatio;

    /// <summary>It is shown from this share of the picture's height on.</summary>
    public float screenHeight;

    public float cullDistance;

    /// <summary>0 where nobody counted.</summary>
    public int faceCount;

    /// <summary>The first level is often that of the objects themselves.</summary>
    public bool hasRenderer;
}
