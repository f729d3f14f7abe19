/*
 * Takes still pictures of a model and registers them as numbered textures, one kept for heads and
 * one for halves. ScreenshotForModel has Begin pose the model and hand a record to Add, waits in
 * IsDrawn until the renderer has drawn it often enough, reads the pixels back and lets Keep
 * replace the last picture of that kind. The answer is the number, or 0 without a picture. The
 * wait relies on Update renewing the model's renderers each frame, and running shots share one
 * cancel source.
 */
using Orvex.Utility;
using Orvex.Utility.Native;
using Orvex.Utility.Quality;
using Orvex.ZAnim;
using Orvex.ZGame;

namespace Orvex.ZUi;

// Portraits: a head or half a body, drawn for a moment and kept as a picture. The latest of each kind stays until the next.
partial class ZModel2RT
{
    /// <summary>
    /// LiftPerMetre raises short models and lowers tall ones: at a height of 1.74 LiftOf gets 0.8 *
    /// 0.1 = 0.08, and the 0.111 of half brings it to 0.191, or to 0.1355 for EM, which takes only
    /// half of the 0.111.
    /// </summary>
    const float FOV = 30, UsualHeight = 1.84f, LiftPerMetre = 0.8f;
    /// <summary>
    /// A picture counts as ready at the renderer's frame 16, the first above FramesToSettle; after
    /// MostFrames waits it is given up.
    /// </summary>
    const int HEAD_WIDTH = 256, HALF_WIDTH = 336, HALF_HEIGHT = 466, FramesToSettle = 15, MostFrames = 300;

    static readonly Framing head = new(HEAD_WIDTH, HEAD_WIDTH, new(-0.03f, 0.111f, 0.08f), new(0, 165, 0), new(0, 0.59f, -0.73f, 0), View(
            new(0.9997623f, 0.005492136f, 0.02110033f), new(0, 0.9677549f, -0.2518938f), new(0.02180338f, -0.2518339f, -0.9675248f), new(-0.002708993f, -1.649448f, -0.1817206f))),
        half = new(HALF_WIDTH, HALF_HEIGHT, new(0, 0.111f, 0), new(0, 165, 0), new(0.001579064f, 0.4820959f, -1.105465f, 0), View(
            new(1, 0, 0), new(0, 0.9945219f, -0.1045286f), new(0, -0.1045286f, -0.9945219f), new(-0.001579064f, -1.595008f, -1.049017f)));

    /// <summary>For all that are being taken.</summary>
    ZCancelSource? pictures_;

    /// <summary>The number of the latest picture; 0 without one.</summary>
    public int CurrentTmpHeadTextureId { get; private set; }

    /// <inheritdoc cref="CurrentTmpHeadTextureId"/>
    public int CurrentTmpHalfTextureId { get; private set; }

    readonly record struct Framing(int Width, int Height, Vector3 Position, Vector3 Angles, Vector4 Camera, Matrix4x4 View);

    /// <summary>
    /// Directions get 0 in the fourth row and the place gets 1, so a point p ends at right * p.X +
    /// up * p.Y + ahead * p.Z + place.
    /// </summary>
    static Matrix4x4 View(Vector3 right, Vector3 up, Vector3 ahead, Vector3 place)
    {
        var view = Matrix4x4.Identity;
        view.SetColumn(0, new(right.X, right.Y, right.Z, 0));
        view.SetColumn(1, new(up.X, up.Y, up.Z, 0));
        view.SetColumn(2, new(ahead.X, ahead.Y, ahead.Z, 0));
        view.SetColumn(3, new(place.X, place.Y, place.Z, 1));
        return view;
    }

    /// <summary>Poses the model for it: pass one that is there for nothing else.</summary>
    public async VeltTask<int> ScreenshotForModel(ZModel? model, RTRenderMode mode, uint token, bool isEditor)
    {
        // Given back at once on every path; the wait below listens to its own token instead.
        ZCancelSource.ReleaseToken(token);
        if (model is not { Loaded: true })
        {
            ZDebug.LogError(model == null ? "model is null, can't screenShot!" : "model not Loaded, can't screenShot!");
            return 0;
        }
        model.EModelRTType = EModelRTType.HeadRT;
        if (mode == RTRenderMode.Normal)
            return 0;
        var own = (pictures_ ??= ZCancelSource.Rent()).CreateToken();
        RenderTexture? drawn = null;
        try
        {
            drawn = Begin(model, mode == RTRenderMode.Head ? head : half, mode);
            if (drawn is null || !await IsDrawn(drawn, model, LiftOf(model, (mode == RTRenderMode.Head ? head : half).Position.Y), own))
                return 0;
            var taken = TextureScale.Read(drawn, new(0, 0, drawn.Width, drawn.Height));
            taken.Name = $"{mode}ScreenshotTexture{drawn.Width}x{drawn.Height}";
            taken.Apply(false);
            return Keep(taken, mode);
        }
        catch (ZCancelException)
        {
            return 0;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "screenshot for model error");
            return 0;
        }
        finally
        {
            // Also reached after an error or a cancel; drawn is still null if Begin threw, which
            // Remove accepts.
            Remove(drawn);
            ZCancelSource.ReleaseToken(own);
        }
    }

    RenderTexture? Begin(ZModel model, in Framing framing, RTRenderMode mode)
    {
        // Doubles both sides on standalone: a head is 512 by 512 there instead of 256 by 256, a
        // half 672 by 932.
        var size = QualityGradeSetting.CurrentPlatform == EQualityPlatform.Standalone ? 2 : 1;
        var data = ZModel2RTData.Rent();
        (data.Model, data.Factor_FOV, data.RTFormat, data.FocalFace, data.RTRenderMode) = (model, FOV, RenderTextureFormat.ARGB32, true, mode);
        (data.Width, data.Height, data.Position, data.EulerAngle) = (framing.Width * size, framing.Height * size, framing.Position, framing.Angles);
        (data.ViewMatrix, data.RTCameraPos) = (framing.View, framing.Camera);
        model.AnimComp?.PlayBaseState(EAnimBase.EIdle, -1, default, -1, false, -1);
        model.SetAttrGoRotation(Quaternion.Euler(framing.Angles));
        Add(data);
        return data.RenderTexture;
    }

    /// <summary>Faces of all bodies are at the same height in the picture.</summary>
    static float LiftOf(ZModel model, float height) => LiftPerMetre * (UsualHeight - model.GetAttrGoNormalHeight()) + height * (model.ModelGender == EModelGender.EM ? 0.5f : 1);

    /// <summary>False when nothing draws it, or when it takes too long. The model comes back to its place whatever else moves it.</summary>
    async VeltTask<bool> IsDrawn(RenderTexture picture, ZModel model, float lift, uint token)
    {
        // Drawn is read anew each frame: once the renderer is off it is null, and the wait ends
        // with false.
        for (var frame = 0; frame < MostFrames && Drawn is { } drawn; frame++)
        {
            model.SetAttrGoPosition(new(0, lift, 0));
            if (drawn.TryGetValue(picture, out var info) && info.Frame > FramesToSettle)
                return true;
            await VeltTask.NextFrame();
            // Checked after each wait, since a scene may have been entered meanwhile; the
            // exception ends the shot with 0.
            ZCancelSource.EnsureNotCanceled(token);
        }
        return false;
    }

    int Keep(Texture2D taken, RTRenderMode mode)
    {
        // The previous picture goes first, so a number handed out earlier for this mode is no
        // longer valid, while the other mode's stays.
        DelTempT2d(mode);
        var id = NativeTextureManager.Instance.Get(taken, ZNativeTextureSourceToken.SOURCE_MODLE_2_RT)!.Id;
        if (mode == RTRenderMode.Head)
            CurrentTmpHeadTextureId = id;
        else
            CurrentTmpHalfTextureId = id;
        return id;
    }

    public void DelTempT2d(RTRenderMode rTRenderMode)
    {
        // Normal has no kept picture and gives 0, which also stands for an empty slot, so a
        // repeated call removes nothing.
        var id = rTRenderMode switch { RTRenderMode.Head => CurrentTmpHeadTextureId, RTRenderMode.Half => CurrentTmpHalfTextureId, _ => 0 };
        if (id != 0)
            NativeTextureManager.Instance.Remove(id);
        if (rTRenderMode == RTRenderMode.Head)
            CurrentTmpHeadTextureId = 0;
        else if (rTRenderMode == RTRenderMode.Half)
            CurrentTmpHalfTextureId = 0;
    }

    void CancelPictures() => ZCancelSource.Return(ref pictures_);

    void EndPictures()
    {
        CancelPictures();
        DelTempT2d(RTRenderMode.Head);
        DelTempT2d(RTRenderMode.Half);
    }
}
