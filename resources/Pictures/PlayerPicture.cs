using Orvex.Utility.Native;
using Orvex.ZGame;

namespace Orvex.Scripts;

/// <summary>Pictures that players have put on some server. Anybody may have put anything there.</summary>
public static class PlayerPicture
{
    internal const int LongestDownload = 30, MostBytes = 16 << 20, LargestSide = 4096;

    /// <summary>Null when there is none. The request stays the caller's, who also gives the picture back.</summary>
    /// <param name="source">who keeps it, a <see cref="ZNativeTextureSourceToken"/></param>
    public static async VeltTask<NativeTexture?> Download(HttpRequest request, uint cancelToken, int source)
    {
        if (!WebAddress.IsSafe(request.Url))
        {
            ZDebug.LogError("{0} is no safe address for a picture", request.Url);
            return null;
        }
        request.DataType = EHttpGetDataType.ETexture;
        if (await HttpMgr.Instance.Get(request, cancelToken) is not { } response)
            return null;
        try
        {
            return response.HasError ? null : NativeTextureManager.Instance.Get(response.Value, source, false, LargestSide);
        }
        finally
        {
            response.Recycle();
        }
    }
}
