namespace Orvex.ZGame.Pure;

/// <summary>What a storage shows of one component that it holds.</summary>
public interface IPureComponentAccessor<T> where T : struct
{
    ref T Value { get; }

    /// <summary>Called for every writer that is disposed. Only components declared with <see cref="NotifyChangedAttribute"/> answer.</summary>
    void OnChanged(WriteNotify notify) { }

    /// <summary>Called when a delayed change has been delivered.</summary>
    void AfterNotify() { }

    T CopyValue() => Value;
}
