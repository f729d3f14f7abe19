namespace Halvor.Rendering;

/// <summary>How the picture is made larger from a single frame.</summary>
public sealed class ZGaussFData : DataAsset
{
    public bool EnableSharpen;
    /// <summary>While it is made larger, and not after it.</summary>
    public bool MergeSharpen;
    /// <summary>Weighs with full precision, and keeps closer to what is there.</summary>
    public bool AMDMode;
    /// <summary>Works on edges only.</summary>
    public bool MaskMode;
    public float Sharpness, EdgeSensitivity;
}
