namespace Orvex.ZGame.Pure;

/// <summary>Reads a component in place. It is used within one scope and never kept.</summary>
public readonly ref struct ZPureReader<T> : IDisposable where T : struct
{
    readonly ref readonly T value;

    internal ZPureReader(ref readonly T value) => this.value = ref value;

    public ref readonly T Value => ref value;

    public void Dispose() { }
}
