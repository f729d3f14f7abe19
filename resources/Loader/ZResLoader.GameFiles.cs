using Orvex.Utility;
using VeltEngine;

namespace ZResource;

// The layers below read the game's data through this one.
public sealed partial class ZResLoader : IGameFiles
{
    Stream? IGameFiles.ReadStream(string fileName) => ReadStream(fileName);

    VeltTask<LoadedText?> IGameFiles.LoadTextAsync(string address, uint token) => LoadAssetAsync<LoadedText>(address, token);

    void IGameFiles.ReleaseText(LoadedText text)
    {
        var asset = text;
        ReleaseAsset(ref asset!);
    }
}
