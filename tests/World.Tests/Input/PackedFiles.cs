/*
 * Reads files and texts through ZResLoader, for Desk to set as GameFiles.Source.
 */
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace World.Tests.Inputs;

/// <summary>The files of the packages that the tests come with.</summary>
sealed class PackedFiles : IGameFiles
{
    public Stream? ReadStream(string fileName) => ZResLoader.Instance.ReadStream(fileName);

    public VeltTask<LoadedText?> LoadTextAsync(string address, uint token, bool allowFail) =>
        ZResLoader.Instance.LoadAssetAsync<LoadedText>(address, token, allowFail: allowFail);

    /// <summary>
    /// The ref reaches just this parameter; the caller's own variable keeps its value.
    /// </summary>
    public void ReleaseText(LoadedText text) => ZResLoader.Instance.ReleaseAsset(ref text!);
}
