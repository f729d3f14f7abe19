/*
 * Lets scripts take, fetch, resize and release pictures, and load animation clips. The
 * asynchronous calls start a task and leave it to Deliver to bring its result to one callback or
 * its exception to the other. A picture arrives as an int, which the script keeps and later passes
 * to ReleaseScreenShot.
 */
using DAraz;
using Orvex.Utility;
using Orvex.Utility.Native;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex;

// Pictures are numbers here, given back with ReleaseScreenShot.
partial class LuaAsyncBridge
{
    public static void TakeScreenShot(uint token, int callToken, Action<int>? onLoad, Action<Exception>? onException) =>
        ZScreenCapture.TakeScreenShot(token, callToken).Deliver(onLoad, onException);

    public static void TakeScreenShotByAspect(int width, int height, uint token, int callToken, Action<int>? onLoad, Action<Exception>? onException) =>
        ZScreenCapture.TakeScreenShotByAspect(width, height, token, callToken).Deliver(onLoad, onException);

    /// <summary>
    /// Does the same as TakeScreenShotByAspect with a rectangle added; its four numbers come singly
    /// and are put together here.
    /// </summary>
    public static void TakeScreenShotByAspectWithRect(int width, int height, uint token, int callToken,
        float rectX, float rectY, float rectWidth, float rectHeight, Action<int>? onLoad, Action<Exception>? onException) =>
        ZScreenCapture.TakeScreenShotByAspect(width, height, token, callToken, new Rect(rectX, rectY, rectWidth, rectHeight)).Deliver(onLoad, onException);

    public static void ReadPhotoToHttp(uint token, string url, Action<int>? onLoad, Action<Exception>? onException) =>
        CameraFrameCtrl.Instance.ReadPhotoToHttp(url, token).Deliver(onLoad, onException);

    /// <summary>
    /// Returns its number directly, so there is no token and no callback to wait for.
    /// </summary>
    public static int ResizeTextureSizeForAlbum(int nativeTextureId, int callToken, int width, int height) =>
        ZScreenCapture.ResizeTextureSizeForAlbum(nativeTextureId, callToken, width, height);

    /// <summary>
    /// Whoever received the number has to call this once the picture is no longer shown, as nothing
    /// here does so by itself.
    /// </summary>
    public static void ReleaseScreenShot(int nativeTextureId) => NativeTextureManager.Instance.Remove(nativeTextureId);

    /// <summary>
    /// Differs from the half picture below in the render mode alone; both go through TakePicture.
    /// </summary>
    public static void CreatModelSnapshotHead(ZModel srcModel, uint token, Action<int>? onHeadId, Action<Exception>? onException) =>
        TakePicture(srcModel, RTRenderMode.Head, token).Deliver(onHeadId, onException);

    public static void CreatModelSnapshotHalf(ZModel srcModel, uint token, Action<int>? onHalfId, Action<Exception>? onException) =>
        TakePicture(srcModel, RTRenderMode.Half, token).Deliver(onHalfId, onException);

    /// <summary>
    /// Delivers a clip and not a number, so ReleaseScreenShot is not for it. The clip may be null
    /// even without an exception, and cancelling goes through a ZCancelSource instead of a token.
    /// </summary>
    public static void LoadAnimClip(string clipPath, ZCancelSource cancelSource, Action<AnimationClip?>? clip, Action<Exception>? onException) =>
        ZAnimClipManager.Instance.LoadClip(clipPath, cancelSource).Deliver(clip, onException);

    /// <summary>
    /// Start supplies the IModelPictures, so this code depends on the interface only and not on the
    /// class behind it.
    /// </summary>
    static VeltTask<int> TakePicture(ZModel model, RTRenderMode mode, uint token) =>
        Start<IModelPictures, int>(pictures => pictures.ScreenshotForModel(model, mode, token, false));
}
