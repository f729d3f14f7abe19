namespace ZPhysx;

/// <summary>A capsule along its own x axis.</summary>
public struct CapsuleDesc
{
    public ColliderCommon CommonDesc;

    /// <summary>The height is measured from cap to cap.</summary>
    public float Radius, Height;
}
