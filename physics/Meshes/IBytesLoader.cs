using VeltEngine;
using ZResource;

namespace ZPhysx.Velt;

/// <summary>Where the files of collider meshes come from.</summary>
public interface IBytesLoader
{
    VeltTask<LoadedText?> LoadBytes(ZResAddress address, uint cancelToken);
    void ReleaseBytes(ref LoadedText? asset);
}
