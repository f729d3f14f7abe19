using System.Runtime.InteropServices;

namespace ZResource;

/// <summary>The head of a block of native text; the other characters follow the first.</summary>
[StructLayout(LayoutKind.Sequential)]
struct ZResAddressMemory
{
    public const int HeadSize = 2 * sizeof(ushort);

    public ushort Length;
    public ushort Capacity;
    public char FirstChar;
}
