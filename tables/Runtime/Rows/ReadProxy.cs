using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using ZResource;

namespace Halvor.Table;

/// <summary>
/// A view on some bytes of a loaded file, through which rows, records and collections read their values.
/// What lies outside the view reads as zero or empty.
/// </summary>
public readonly partial struct ReadProxy
{
    public readonly int LoaderIndex;
    readonly int baseOffset;
    public readonly int Length;

    internal ReadProxy(int loaderIndex, int baseOffset, int length) => (LoaderIndex, this.baseOffset, Length) = (loaderIndex, baseOffset, length);

    public ReadProxy(ZLoader loader, ReadOnlySpan<byte> data)
    {
        if (data.IsEmpty)
            throw new ArgumentException("Data is empty.");
        LoaderIndex = loader.Index;
        baseOffset = (int)Unsafe.ByteOffset(in MemoryMarshal.GetReference(loader.Memory.Span), in MemoryMarshal.GetReference(data));
        Length = data.Length;
    }

    public ZLoader? Loader => TableProxyManager.GetLoader(LoaderIndex);

    public int GetOffsetAbs(int offset) => baseOffset + offset;

    public int ReadLength(int offset) => Read<short>(offset);
    public int ReadInt32(int offset) => Read<int>(offset);
    public long ReadInt64(int offset) => Read<long>(offset);
    public float ReadSingle(int offset) => Read<float>(offset);
    public bool ReadBoolean(int offset) => Read<byte>(offset) != 0;
    public Vector2 ReadVector2(int offset) => new(ReadSingle(offset), ReadSingle(offset + 4));
    public Vector3 ReadVector3(int offset) => new(ReadSingle(offset), ReadSingle(offset + 4), ReadSingle(offset + 8));
    public IntNumber ReadIntNumber(int offset) => new(ReadInt32(offset), ReadSingle(offset + 4));

    /// <summary>The text in the language that is current now.</summary>
    public string ReadMLString(int offset) => MLStringPoolBridge.GetString(ReadInt32(offset));

    public string ReadString(int offset)
    {
        var loader = ValidLoader;
        var position = GetOffsetAbs(offset);
        if (loader.GetObject<string>(position) is { } text)
            return text;
        text = loader.GetEntry(PoolKind.StringPool, ReadInt32(offset), out var utf8) == 0 ? "" : string.Intern(Encoding.UTF8.GetString(utf8));
        loader.SetObject(position, text);
        return text;
    }

    internal unsafe T Read<T>(int offset) where T : unmanaged
    {
        ref readonly var slot = ref TableProxyManager.GetSlot(LoaderIndex);
        // The second test is for views that outlived their file: its slot is empty or holds another one by now.
        if (offset >= 0 && offset <= Length - sizeof(T) && baseOffset + offset <= slot.Length - sizeof(T))
            return Unsafe.ReadUnaligned<T>(slot.Start + (uint)(baseOffset + offset));
        if (slot.Start == null)
            ThrowDisposed();
        return default;
    }

    ZLoader ValidLoader
    {
        get
        {
            var loader = Loader;
            if (loader is not { IsValid: true })
                ThrowDisposed();
            return loader;
        }
    }

    [System.Diagnostics.CodeAnalysis.DoesNotReturn]
    static void ThrowDisposed() => throw new InvalidOperationException("Loader is not valid, the memory has been disposed.");
}
