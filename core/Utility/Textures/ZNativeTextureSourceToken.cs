/*
 * Distinct numbers for the token that NativeTextureManager stores beside a picture; one asked for
 * again keeps its first token.
 */
namespace Orvex.Utility;

/// <summary>Who registered a native texture.</summary>
public static class ZNativeTextureSourceToken
{
    public const int SOURCE_DEVICE = 1;
    public const int SOURCE_MODLE_2_RT = 2;
    public const int SOURCE_CAMERA_FRAME_CTRL = 3;
    public const int SOURCE_SNAPSHOOT = 4;
    public const int SOURCE_UNION_ELECTRONIC_SCREEN = 5;
    public const int SOURCE_HTTP_DOWNLOAD = 6;
}
