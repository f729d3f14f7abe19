using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Pictures by the numbers of <see cref="Utility.Native.NativeTextureManager"/>.</summary>
public interface IPictures
{
    VeltTask<int> ReadPhotoToHttp(string url, uint token);
}
