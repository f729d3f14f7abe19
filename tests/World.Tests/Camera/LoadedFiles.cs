/*
 * Passes requests for texts on to ZResLoader, both loading and release, and offers no streams:
 * ReadStream gives null for every name.
 */
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace World.Tests.Cameras;

/// <summary>The game's data as its own loader finds it.</summary>
sealed class LoadedFiles : IGameFiles
{
    public Stream? ReadStream(string fileName) => null;

    public VeltTask<LoadedText?> LoadTextAsync(string address, uint token, bool allowFail = false) => ZResLoader.Instance.LoadAssetAsync<LoadedText>(address, token, allowFail: allowFail);

    public void ReleaseText(LoadedText text) => ZResLoader.Instance.ReleaseAsset(ref text!);
}
