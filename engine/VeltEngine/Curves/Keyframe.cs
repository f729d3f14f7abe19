namespace VeltEngine;

/// <summary>Stored as its 28 bytes: the order of the fields is a file format.</summary>
public struct Keyframe
{
    public float Time, Value, InTangent, OutTangent;
    public CurveWeights Weighted;
    public float InWeight, OutWeight;
}
