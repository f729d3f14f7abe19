using DAraz.Interface;
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A point of a path that is laid over time: a key for each axis.</summary>
public abstract class KeyedPathPoint<T> : TreeData, ICloneable<T> where T : KeyedPathPoint<T>, new()
{
    /// <summary>Seconds from a point to a copy of it, which comes after it.</summary>
    const float Next = 0.1f;

    public Keyframe X, Y, Z;

    public Vector3 Position
    {
        get => new(X.Value, Y.Value, Z.Value);
        set => (X.Value, Y.Value, Z.Value) = (value.X, value.Y, value.Z);
    }

    public Vector3 InTangent
    {
        get => new(X.InTangent, Y.InTangent, Z.InTangent);
        set => (X.InTangent, Y.InTangent, Z.InTangent) = (value.X, value.Y, value.Z);
    }

    public Vector3 OutTangent
    {
        get => new(X.OutTangent, Y.OutTangent, Z.OutTangent);
        set => (X.OutTangent, Y.OutTangent, Z.OutTangent) = (value.X, value.Y, value.Z);
    }

    public Vector3 InWeight
    {
        get => new(X.InWeight, Y.InWeight, Z.InWeight);
        set => (X.InWeight, Y.InWeight, Z.InWeight) = (value.X, value.Y, value.Z);
    }

    public Vector3 OutWeight
    {
        get => new(X.OutWeight, Y.OutWeight, Z.OutWeight);
        set => (X.OutWeight, Y.OutWeight, Z.OutWeight) = (value.X, value.Y, value.Z);
    }

    // The same as places, for handles that an author drags.
    public Vector3 InTangentPos { get => InTangent + Position; set => InTangent = value - Position; }

    public Vector3 OutTangentPos { get => OutTangent + Position; set => OutTangent = value - Position; }

    public Vector3 InWeightPos { get => InWeight + Position; set => InWeight = value - Position; }

    public Vector3 OutWeightPos { get => OutWeight + Position; set => OutWeight = value - Position; }

    public float Time
    {
        get => X.Time;
        set => X.Time = Y.Time = Z.Time = value;
    }

    /// <summary>A rented point to go on with.</summary>
    public T Clone()
    {
        var copy = Copy();
        copy.Time += Next;
        return copy;
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        X = Y = Z = default;
    }

    public override void Recycle() => ZObjectPool<T>.Shared.Recycle((T)this);

    internal T Copy()
    {
        var copy = ZObjectPool<T>.Shared.Rent();
        (copy.X, copy.Y, copy.Z) = (X, Y, Z);
        return copy;
    }
}
