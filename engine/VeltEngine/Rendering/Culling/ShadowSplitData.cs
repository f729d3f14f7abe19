namespace VeltEngine;

/// <summary>What a light sees in one of its shadow maps.</summary>
public struct ShadowSplitData
{
    PlaneSet planes;

    public int PlaneCount;
    /// <summary>Centre and radius of the part of the view that the map covers.</summary>
    public Vector4 CullingSphere;
    public float CascadeBlend;

    public readonly Plane GetPlane(int i) => planes[i];
    public void SetPlane(int i, Plane p) => planes[i] = p;
}
