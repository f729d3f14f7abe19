/*
 * Fetches the files of collider meshes through the shared resource loader, with the loading
 * priority of physics, and releases them there.
 */
using Orvex;
using VeltEngine;
using ZResource;

namespace ZPhysx.Velt;

sealed class DefaultBytesLoader : IBytesLoader
{
    public VeltTask<LoadedText?> LoadBytes(ZResAddress address, uint cancelToken) =>
        ZResLoader.Instance.LoadAssetAsync<LoadedText>(address, cancelToken, (int)LoadingPriority.EPhysx);

    public void ReleaseBytes(ref LoadedText? asset) => ZResLoader.Instance.ReleaseAsset(ref asset);
}
