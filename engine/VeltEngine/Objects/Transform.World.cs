using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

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
            Multiply(parent.WorldMatrix, local, out world);
    }

    /// <summary>A product whose right side has the last row 0, 0, 0, 1.</summary>
    internal static void Multiply(in Matrix4x4 a, in Matrix4x4 b, out Matrix4x4 product)
    {
        Unsafe.SkipInit(out product);
        ref var from = ref Unsafe.AsRef(in a.M00);
        var a0 = Vector128.LoadUnsafe(ref from);
        var a1 = Vector128.LoadUnsafe(ref from, 4);
        var a2 = Vector128.LoadUnsafe(ref from, 8);
        var a3 = Vector128.LoadUnsafe(ref from, 12);
        ref var to = ref product.M00;
        (a0 * b.M00 + a1 * b.M10 + a2 * b.M20).StoreUnsafe(ref to);
        (a0 * b.M01 + a1 * b.M11 + a2 * b.M21).StoreUnsafe(ref to, 4);
        (a0 * b.M02 + a1 * b.M12 + a2 * b.M22).StoreUnsafe(ref to, 8);
        (a0 * b.M03 + a1 * b.M13 + a2 * b.M23 + a3).StoreUnsafe(ref to, 12);
    }
}
