/*
 * Builds text in a block whose head holds length and capacity, followed by UTF-16 characters. The
 * struct is just a pointer to it, null until a capacity is given or characters arrive, and every
 * append ends in the span overload, which writes in place or moves to a larger block. Replacing
 * and hashing take plain spans, so ZResAddress can use them for managed strings too.
 */
using System.Numerics;

namespace ZResource;

/// <summary>Text in frame memory: built without garbage, gone with the frame. Copies share their block while it has room.</summary>
public unsafe struct ZNativeTempString
{
    const int LargestBlock = 65536, SmallestGrown = 128;

    ZResAddressMemory* _addressMemoryPtr;

    public ZNativeTempString(int capacity) => _addressMemoryPtr = Allocate(capacity);

    public readonly bool IsEmpty => _addressMemoryPtr == null;

    public readonly ReadOnlySpan<char> Span =>
        _addressMemoryPtr == null ? default : new(&_addressMemoryPtr->FirstChar, _addressMemoryPtr->Length);

    public readonly Hash128 Hash128 => HashOf(Span);

    internal readonly int Capacity => _addressMemoryPtr == null ? 0 : _addressMemoryPtr->Capacity;

    public void Append(ReadOnlySpan<char> chars)
    {
        // Keeps pointing at the old block when the pointer moves on, so the text can be copied
        // from it.
        var old = Span;
        var length = old.Length + chars.Length;
        // At 2 bytes a character and 4 for the head, 32765 characters pass and 32766 (65536 bytes)
        // throw, before anything has changed.
        if (SizeOf(length) >= LargestBlock)
            throw new OverflowException("address length overflow");
        if (length > Capacity)
        {
            // The first growth gives at least (128 - 4) / 2 = 62 characters; 63 need 130 bytes,
            // rounded up to 256, which hold 126. Copies of this struct stay with the old block.
            _addressMemoryPtr = Allocate(Math.Max(length, (SmallestGrown - ZResAddressMemory.HeadSize) / sizeof(char)));
            old.CopyTo(new Span<char>(&_addressMemoryPtr->FirstChar, length));
        }
        // There is no block only where nothing was appended to a text without one.
        if (_addressMemoryPtr == null)
            return;
        chars.CopyTo(new Span<char>(&_addressMemoryPtr->FirstChar + old.Length, chars.Length));
        _addressMemoryPtr->Length = (ushort)length;
    }

    public void Append(char c) => Append(new ReadOnlySpan<char>(in c));

    public void Append(int number)
    {
        // The longest number, -2147483648, has 11 characters.
        Span<char> digits = stackalloc char[11];
        number.TryFormat(digits, out var length, default, System.Globalization.CultureInfo.InvariantCulture);
        Append(digits[..length]);
    }

    /// <summary>A new text where anything was replaced, else this one.</summary>
    public readonly ZNativeTempString Replace(ReadOnlySpan<char> old, ReadOnlySpan<char> with) =>
        TryReplace(Span, old, with, out var replaced) ? replaced : this;

    public override readonly string ToString() => Span.ToString();

    internal static bool TryReplace(ReadOnlySpan<char> text, ReadOnlySpan<char> old, ReadOnlySpan<char> with, out ZNativeTempString replaced)
    {
        replaced = default;
        // An empty pattern would be found at 0 again and again, and the loop below would not
        // advance.
        if (old.IsEmpty || text.IndexOf(old) < 0)
            return false;
        replaced = new(text.Length);
        // In "a/b/c" with "--" for "/", the rounds append "a--" and "b--", and the rest "c"
        // follows after the loop. Inserted text is not searched again.
        for (int at; (at = text.IndexOf(old)) >= 0; text = text[(at + old.Length)..])
        {
            replaced.Append(text[..at]);
            replaced.Append(with);
        }
        replaced.Append(text);
        return true;
    }

    internal static Hash128 HashOf(ReadOnlySpan<char> text) => Hash128.Compute(System.Runtime.InteropServices.MemoryMarshal.AsBytes(text));

    static int SizeOf(int length) => length * sizeof(char) + ZResAddressMemory.HeadSize;

    static ZResAddressMemory* Allocate(int capacity)
    {
        var size = (int)BitOperations.RoundUpToPowerOf2((uint)SizeOf(capacity));
        var block = (ZResAddressMemory*)FrameMemory.Alloc(size, 4);
        (block->Length, block->Capacity) = (0, (ushort)((size - ZResAddressMemory.HeadSize) / sizeof(char)));
        return block;
    }
}
