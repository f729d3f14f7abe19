/*
 * Starts and ends the live picture of one model as the component is enabled, disabled or given
 * another model. RenderExcute turns the fields into a record for ZModel2RT, which puts its texture
 * into RawImage; RenderQuit finds the picture again through that image. Changes to the size,
 * camera or pose fields therefore show only after the next Refresh.
 */
using Halvor.Rendering;
using Orvex.Core;
using Orvex.ZGame;
using Orvex.ZUi;

/// <summary>Shows a model in the image beside it, as long as both are enabled.</summary>
public sealed class ZModel2RTMono : VeltBehaviour
{
    /// <summary>
    /// Brings a point at (0, 0.95, 0) to (0, 0, -5): the middle of the picture, five units ahead.
    /// </summary>
    public Matrix4x4 cameraView = new() { M00 = 1, M11 = 1, M22 = -1, M31 = 0, M13 = -0.95f, M23 = -5, M33 = 1 };
    public Vector4 cameraPos = new(0, -0.05f, -5, 0);
    public int Width = 512, Height = 512;
    public float FOV = 25;
    public Vector3 ModelPosition, ModelEulerAngle;
    public bool FocalFace;
    /// <summary>False leaves the picture as it is.</summary>
    public bool IsPlaying = true;
    public ZSceneMask? SceneMask;
    Canvas? canvas;
    ZModel? model;

    public Scenode? RTCamera { get; set; }

    public ZRawImage? RawImage { get; private set; }

    public Canvas? Canvas => canvas ??= Scenode.GetComponentInParent<Canvas>(true);

    public ZModel? Model
    {
        get => model;
        set
        {
            model = value;
            Refresh();
        }
    }

    protected override void Awake() => RawImage = GetComponent<ZRawImage>();

    protected override void OnEnable()
    {
        if (GameContext.IsRunning)
            RenderExcute();
    }

    protected override void OnDisable() => RenderQuit();

    protected override void OnDestroy() => RawImage = null;

    protected override void Update()
    {
        // Set each frame, because a Refresh brings a new entry in the pass's list.
        if (RawImage?.Texture is RenderTexture picture && ZModelSnapshotRenderPass.Instance?.ModelInfoList.GetValueOrDefault(picture) is { } info)
            info.IsPlaying = IsPlaying;
    }

    public void Refresh()
    {
        // While the object is switched off, only the fields change; OnEnable draws the model
        // later.
        if (!Scenode.ActiveSelf)
            return;
        RenderQuit();
        RenderExcute();
    }

    public void RenderExcute()
    {
        if (!RawImage || model == null)
            return;
        // A Width of 512 on a canvas scaled by 1.5 becomes 768 pixels, cut to whole ones; no
        // canvas counts as 1.
        var (data, scale) = (ZModel2RTData.Rent(), Canvas?.ScaleFactor ?? 1);
        (data.Width, data.Height, data.Factor_FOV) = ((int)(scale * Width), (int)(scale * Height), FOV);
        (data.Model, data.FocalFace, data.Position, data.EulerAngle, data.RawImage) = (model, FocalFace, ModelPosition, ModelEulerAngle, RawImage);
        (data.ViewMatrix, data.RTCameraPos) = (cameraView, cameraPos);
        ZModel2RT.Instance.Add(data);
    }

    public void RenderQuit() => RawImage.EndPicture();
}
