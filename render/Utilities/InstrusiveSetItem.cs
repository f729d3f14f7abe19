namespace Halvor.Rendering;

public sealed class InstrusiveSetItem<T>(T value)
{
    /// <summary>-1 outside of any set.</summary>
    internal int index_ = -1;

    public T Value { get; } = value;

    public bool IsInserted() => index_ >= 0;
}
