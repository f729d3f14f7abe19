namespace VeltEngine;

public partial class Transform
{
    /// <summary>The up-to-date world matrix in place, for reading without a copy.</summary>
    internal ref readonly Matrix4x4 WorldMatrix
    {
        get
        {
            if (isStale)
                UpdateWorld();
            return ref world;
        }
    }

    void MarkStale()
    {
        isStale = hasChanged = true;
        Moved();
        foreach (var child in children.Span)
            if (!child.isStale)
                child.MarkStale();
    }

    /// <summary>The first change of the world pose since somebody read it, or a new place among the siblings.</summary>
    private protected virtual void Moved() { }

    void UpdateWorld()
    {
        isStale = false;
        var local = Matrix4x4.Trs(localPosition_, localRotation_, localScale_);
        if (parent is null)
            world = local;
        else
            Matrix4x4.Multiply(parent.WorldMatrix, local, out world);
    }
}
