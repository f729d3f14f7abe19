using DAraz;
using Orvex.Utility.Native;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>Takes pictures of the game and gives the numbers under which they are kept; 0 means that none was taken.</summary>
public static class ZScreenCapture
{
    static uint lastTurn, finishedTurns;

    /// <summary>Set by the render pipeline.</summary>
    public static IScreenCapturePass? Pass { get; set; }

    public static async VeltTask<int> TakeScreenShot(uint cancelToken, int callToken)
    {
        var camera = Camera.Main ?? throw new InvalidOperationException("There is no main camera.");
        return await TakeScreenShotByAspect(camera.PixelWidth, camera.PixelHeight, cancelToken, callToken);
    }

    public static VeltTask<int> TakeScreenShotByAspect(int width, int height, uint cancelToken, int callToken) =>
        TakeScreenShotByAspect(width, height, cancelToken, callToken, new Rect(0, 0, width, height));

    /// <summary>The size is that of the whole picture, of which a part is kept.</summary>
    public static VeltTask<int> TakeScreenShotByAspect(int width, int height, uint cancelToken, int callToken, Rect sRect) =>
        takeScreenShotInternal(sRect, width, height, cancelToken, callToken);

    /// <summary>The part is given by fractions: its size in x and y, its place in z and w.</summary>
    public static VeltTask<int> TakeScreenShotByAspect(int width, int height, uint cancelToken, int callToken, Vector4 scaleAndBias) =>
        takeScreenShotInternal(new((int)(scaleAndBias.Z * width), (int)(scaleAndBias.W * height), (int)(scaleAndBias.X * width), (int)(scaleAndBias.Y * height)),
            width, height, cancelToken, callToken);

    static async VeltTask<int> takeScreenShotInternal(Rect srcRect, int width, int height, uint cancelToken, int callToken)
    {
        if (Pass is not { IsRuntimeActive: true } pass)
        {
            ZCancelSource.ReleaseToken(cancelToken);
            return 0;
        }
        var turn = lastTurn++;
        RenderTexture? target = null;
        try
        {
            // The pass has one target, so captures go one after the other.
            while (turn != finishedTurns)
                await VeltTask.NextFrame();
            ZCancelSource.EnsureNotCanceled(cancelToken);
            target = RenderTexture.GetTemporary(new() { Width = width, Height = height, DepthBits = 32, Format = GraphicsFormat.R8G8B8A8_SRGB });
            pass.CaptureRT = target;
            await VeltTask.NextFrame();
            ZCancelSource.EnsureNotCanceled(cancelToken);
            return ReferenceEquals(pass.CaptureRT, target) ? 0 : Keep(TextureScale.Read(target, srcRect), callToken);
        }
        finally
        {
            if (target is not null)
            {
                if (ReferenceEquals(pass.CaptureRT, target))
                    pass.CaptureRT = null;
                RenderTexture.ReleaseTemporary(target);
            }
            finishedTurns++;
            ZCancelSource.ReleaseToken(cancelToken);
        }
    }

    /// <summary>A copy of a kept picture in another size, for the device's album.</summary>
    public static int ResizeTextureSizeForAlbum(int nativeTextureId, int callToken, int width, int height) =>
        NativeTextureManager.Instance.Get(nativeTextureId)?.MainTexture is { } texture
            ? Keep(TextureScale.ScaleTexture(texture, width, height), callToken) : 0;

    static int Keep(Texture2D picture, int callToken)
    {
        picture.Apply(false);
        return NativeTextureManager.Instance.Get(picture, callToken)!.Id;
    }
}
