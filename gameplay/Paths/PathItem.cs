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

    /// <summary>Any of its points.</summary>
    public bool PointIsChange()
    {
        foreach (var point in Points)
            if (point.HasChange)
                return true;
        return false;
    }

    public void RestPointChangeFlag()
    {
        foreach (var point in Points)
            point.HasChange = false;
    }

    protected override bool GetHasChange() => base.GetHasChange() || PointIsChange();

    protected override void SetHasChange(bool change)
    {
        base.SetHasChange(change);
        if (!change)
            RestPointChangeFlag();
    }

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
