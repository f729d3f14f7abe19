namespace Sonvex;

/// <summary>One read of a part of a file. <see cref="pUserData"/> belongs to whoever does it.</summary>
public struct AsyncIOTransferInfo
{
    public ulong uFilePosition;
    public uint uBufferSize, uRequestedSize;
    public nint pBuffer, pCallback, pCookie, pUserData;
}
