/*
 * Groups plain values without any logic; assigning it copies the fields.
 */
namespace Sonvex;

public struct FileSystemFlags
{
    public uint CompanyID, CodecID, CustomParamSize;
    public nint CustomParam;
    public byte bIsLanguageSpecific, bIsAutomaticStream;
    public uint CacheID, NumBytesPrefetch, DirectoryHash;
}
