using System.Runtime.CompilerServices;

namespace VeltEngine.Motween;

/// <summary>Turns values into up to four numbers that can be blended, and back.</summary>
sealed class TweenForm<T>(Func<T, Vector4> read, Func<Vector4, T> write)
{
    public static readonly TweenForm<T> Number = typeof(T) == typeof(float) || typeof(T) == typeof(Vector2) || typeof(T) == typeof(Vector3)
        || typeof(T) == typeof(Vector4) || typeof(T) == typeof(Color)
        ? new(ReadNumbers, WriteNumbers)
        : new(_ => throw Unknown, _ => throw Unknown);

    public static readonly TweenForm<Quaternion> Angles = new(q => q.EulerAngles, v => Quaternion.Euler((Vector3)v));

    public Vector4 Read(T value) => read(value);
    public T Write(Vector4 numbers) => write(numbers);

    static NotSupportedException Unknown => new($"Values of type {typeof(T)} cannot be tweened.");

    // These types are nothing but one to four floats in a row.
    static Vector4 ReadNumbers(T value)
    {
        var numbers = default(Vector4);
        Unsafe.As<Vector4, T>(ref numbers) = value;
        return numbers;
    }

    static T WriteNumbers(Vector4 numbers) => Unsafe.As<Vector4, T>(ref numbers);
}
