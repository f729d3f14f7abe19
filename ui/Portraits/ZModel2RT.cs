/*
 * Keeps live render textures of models and effects, each with the record that says how to draw it.
 * Add checks a record, rents the texture, works out the camera and passes the whole to the render
 * pass through Draw. Update then renews the model's parts each frame and uncovers the image once
 * something is drawn; Remove undoes all of it for one texture. The texture is the key both here
 * and in the pass's ModelInfoList, so the two have to be kept in step.
 */
using Halvor.Rendering;
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Shows models and effects in pictures of the interface: keeps what each picture is of, and lets the renderer draw it.</summary>
public sealed partial class ZModel2RT : ZSingleton<ZModel2RT>, ILifecycle, IUpdate, ISceneLifecycle, IModelPictures
{
    /// <summary>
    /// For flat pictures view2D and project2D together bring a z of 5 to 1 and one of -5 to -1, and
    /// leave X and Y alone.
    /// </summary>
    static readonly Matrix4x4 project3D = Matrix4x4.Perspective(45, 1, 0.3f, 10), project2D = Matrix4x4.Scale(new(1, 1, -0.2f)), view2D = Matrix4x4.Scale(new(1, 1, -1));

    readonly Dictionary<RenderTexture, ZModel2RTData> model2RTDataDict_ = [];

    public IReadOnlyDictionary<RenderTexture, ZModel2RTData> Model2RTDataDict => model2RTDataDict_;

    /// <summary>
    /// Null while the pass is not active; records are kept meanwhile, and Update draws them once it
    /// is.
    /// </summary>
    static Dictionary<RenderTexture, ZModel2RTInfo>? Drawn => ZModelSnapshotRenderPass.IsRuntimeActive ? ZModelSnapshotRenderPass.Instance!.ModelInfoList : null;

    public void Init() { }

    public void UnInit()
    {
        Clear();
        EndPictures();
    }

    public void OnClientEnterScene(int sceneId) { }
    /// <summary>
    /// Only shots still being taken end here; kept pictures and live ones stay.
    /// </summary>
    public void OnEnterScene(int sceneId) => CancelPictures();
    public void OnAfterEnterScene(int sceneId) { }
    public void OnLeaveScene() { }
    public void OnEndSwitchScene() { }

    /// <summary>The record is the manager's from now on. Its image stays clear until there is a picture.</summary>
    public void Add(ZModel2RTData data)
    {
        if (!data.AnalysisAndCheck())
        {
            data.Recycle();
            ZDebug.LogError("data's AnalysisAndCheck failed or rawImage is null");
            return;
        }
        // Any format but ARGBHalf ends up as eight bits a channel in sRGB.
        var picture = RenderTexture.GetTemporary(new() { Width = data.Width, Height = data.Height, DepthBits = 24, Format = data.RTFormat == RenderTextureFormat.ARGBHalf ? GraphicsFormat.R16G16B16A16_SFloat : GraphicsFormat.R8G8B8A8_SRGB });
        (picture.Filter, picture.Wrap, data.RenderTexture) = (FilterMode.Bilinear, TextureWrap.Clamp, picture);
        if (data is { RTRenderMode: RTRenderMode.Normal, RawImage: { } image })
        {
            // A panel may have asked while it was hidden, and asks again when it shows.
            image.EndPicture();
            image.Texture = picture;
            image.color = image.color with { A = 0 };
        }
        SetCamera(data);
        model2RTDataDict_.Add(picture, data);
        Draw(data);
    }

    static void SetCamera(ZModel2RTData data)
    {
        var isFlat = data.CameraMode == RTCameraMode.Orthographic;
        if (isFlat)
            data.ViewMatrix = view2D;
        var projection = isFlat ? project2D : project3D;
        // A factor of 90 gives 1 / tan(45°) = 1, one of 30 about 3.73. Zero or less leaves the
        // scale of the chosen matrix.
        if (data.Factor_FOV > 0)
            projection.M00 = projection.M11 = 1 / MathF.Tan(data.Factor_FOV * Mathf.Deg2Rad / 2);
        // Divides by the aspect so that nothing is stretched: at 1024 by 512, M00 is halved.
        projection.M00 /= (float)data.Width / data.Height;
        data.ProjectionMatrix = projection;
    }

    static void Draw(ZModel2RTData data)
    {
        if (Drawn is not { } drawn)
            return;
        // Hands over the record's own lists, which Renew changes in place; IsParticle is a plain
        // number, so Update has to pass it on again.
        var info = ZModel2RTInfo.Rent();
        (info.Renders, info.Materials, info.IsParticle, info.RT) = (data.Renders, data.RendersMats, data.IsParticle, data.RenderTexture);
        (info.ViewMatrix, info.ProjectionMatrix, info.RTCameraPos) = (data.ViewMatrix, data.ProjectionMatrix, data.RTCameraPos);
        (info.rTCameraMode, info.rTRenderMode) = (data.CameraMode, data.RTRenderMode);
        drawn.Add(data.RenderTexture!, info);
    }

    public void Update(float deltaTime)
    {
        foreach (var (picture, data) in model2RTDataDict_)
        {
            data.UpdateRenderersByModel();
            if (Drawn is not { } drawn)
                continue;
            // The renderer may have been switched on since.
            if (!drawn.TryGetValue(picture, out var info))
            {
                Draw(data);
                continue;
            }
            info.IsParticle = data.IsParticle;
            // Waits for one drawn frame so that an empty texture is not seen. From then on a lower
            // alpha is set back to 1 as long as the picture lives.
            if (info.Frame >= 1 && data is { RTRenderMode: RTRenderMode.Normal, RawImage: { } image } && image && image.color.A < 1)
                image.color = image.color with { A = 1 };
        }
    }

    /// <summary>Pictures of others stay.</summary>
    public void Remove(RenderTexture? rt)
    {
        if (rt is null || !model2RTDataDict_.Remove(rt, out var data))
            return;
        // Asks Instance and not Drawn, so the entry goes even while the pass is inactive, and
        // before its lists and texture are given back.
        if (ZModelSnapshotRenderPass.Instance is { } pass && pass.ModelInfoList.Remove(rt, out var info))
            info.Recycle();
        data.Recycle();
        RenderTexture.ReleaseTemporary(rt);
    }

    public void Clear()
    {
        while (model2RTDataDict_.Count > 0)
            Remove(model2RTDataDict_.First().Key);
    }
}
