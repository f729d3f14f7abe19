using VeltEngine;

namespace Orvex.Utility;

/// <summary>The game's data as the resource layer gives it to the layer below.</summary>
public interface IGameFiles
{
    /// <summary>A file of the packages, seekable and with a known length; null when it is missing.</summary>
    Stream? ReadStream(string fileName);

    /// <summary>Loads a text asset, which the caller releases.</summary>
    /// <param name="allowFail">A missing asset is no error.</param>
    VeltTask<LoadedText?> LoadTextAsync(string address, uint token, bool allowFail = false);

    void ReleaseText(LoadedText text);
}
