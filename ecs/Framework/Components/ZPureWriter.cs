namespace Orvex.ZGame.Pure;

/// <summary>
/// Changes a component in place and reports the change when it is disposed, once for every disposal.
/// It is used within one scope and never kept.
/// </summary>
public readonly ref struct ZPureWriter<T> : IDisposable where T : struct
{
    readonly ref T value;
    readonly ZPureComponentStorage storage;
    readonly WriteNotify notifyType;

    internal ZPureWriter(ZPureComponentStorage storage, ref T value, WriteNotify notifyType)
    {
        this.storage = storage;
        this.value = ref value;
        this.notifyType = notifyType;
    }

    public ref T Value => ref value;

    /// <summary>A writer of the same component that reports in another way. The one it came from must not be disposed too.</summary>
    public ZPureWriter<T> WithNotify(WriteNotify notifyType) => new(storage, ref value, notifyType);

    public void Dispose()
    {
        if (ComponentOrderData<T>.IsNotified)
            storage.AccessorOf<T>().OnChanged(notifyType);
    }
}
