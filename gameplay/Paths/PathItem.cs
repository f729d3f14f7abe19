using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>A path that designers laid through the world. Its points lie relative to its origin and belong to it.</summary>
public abstract class PathItem : TreeData
{
    public Vector3 OriginalPos { get; set; }

    /// <summary>The distance between samples.</summary>
    public float SampleFrequency { get; set; }

    public ZList<TreeData> Points { get; private set; } = null!;

    public Vector3 GetWorldPos(Vector3 pos) => pos + OriginalPos;

    public Vector3 GetLocalPosition(Vector3 pos) => pos - OriginalPos;

    public override void OnRent() => Points = ZList<TreeData>.Rent(8, recyclePooledObj: true);

    public override void OnRecycle()
    {
        base.OnRecycle();
        var points = Points;
        ZList<TreeData>.Return(ref points!);
        Points = null!;
        OriginalPos = Vector3.Zero;
        SampleFrequency = 0;
    }
}
