using Orvex.ZUi;
using Orvex;

/// <summary>Shows effects in the image beside it, as long as both are enabled.</summary>
public sealed partial class ZFx2RTMono : VeltBehaviour
{
    const float WholeHeight = 90;

    public List<FxMonoData> ObjectList = [];
    public int Width = 512, Height = 512;
    ZRawImage? image;

    protected override void Awake() => image = GetComponent<ZRawImage>();
    protected override void OnEnable() => RenderExcute();
    protected override void OnDisable() => RenderQuit();
    protected override void OnDestroy() => image = null;

    public void Refresh()
    {
        RenderQuit();
        RenderExcute();
    }

    /// <summary>One unit reaches from the middle of the picture to its upper edge.</summary>
    public void RenderExcute()
    {
        if (!image || ObjectList.Count == 0)
            return;
        var data = ZModel2RTData.Rent();
        (data.Width, data.Height, data.RawImage, data.CameraMode, data.Factor_FOV) = (Width, Height, image, RTCameraMode.Orthographic, WholeHeight);
        var found = new List<Renderer>();
        foreach (var entry in ObjectList)
        {
            found.Clear();
            entry.Fx?.GetComponentsInChildren(true, found);
            foreach (var renderer in found)
                data.Add(renderer, renderer.SharedMaterials);
        }
        ZModel2RT.Instance.Add(data);
    }

    public void RenderQuit() => image.EndPicture();
}
