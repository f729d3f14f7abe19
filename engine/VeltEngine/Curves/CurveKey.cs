namespace VeltEngine;

/// <summary>A key without weights, as clip tracks and blobs hold it in 16 bytes.</summary>
public struct CurveKey
{
    public float Value, InTangent, OutTangent, Time;
}
