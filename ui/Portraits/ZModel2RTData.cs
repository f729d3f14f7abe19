using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>What is to be drawn into a picture, and how. Whoever wants one rents it, fills it in and hands it to <see cref="ZModel2RT"/>.</summary>
public sealed class ZModel2RTData : IObjPooled
{
    public int Width, Height;
    /// <summary>In degrees, up and down.</summary>
    public float Factor_FOV;
    /// <summary>Null for loose renderers.</summary>
    public ZModel? Model;
    public Vector3 Position, EulerAngle;
    public bool FocalFace;
    public ZRawImage? RawImage;
    public RTCameraMode CameraMode;
    public RTRenderMode RTRenderMode;
    public Matrix4x4 ViewMatrix, ProjectionMatrix;
    public Vector4 RTCameraPos;
    public RenderTextureFormat RTFormat;

    public List<Renderer?> Renders { get; } = new(8);
    public List<Material?[]> RendersMats { get; } = new(8);

    /// <summary>A bit for each renderer whose particles have trails.</summary>
    public ulong IsParticle { get; private set; }

    /// <summary>Where it is drawn; the record goes by it.</summary>
    public RenderTexture? RenderTexture { get; internal set; }

    public static ZModel2RTData Rent() => ZObjectPool<ZModel2RTData>.Shared.Rent();
    public static void Return(ref ZModel2RTData? record) => ZObjectPool<ZModel2RTData>.Shared.Return(ref record);

    public void OnRent()
    {
        (ViewMatrix, ProjectionMatrix, RTCameraPos) = (Matrix4x4.Identity, Matrix4x4.Identity, new(0, 1.5f, -3.25f, 0));
        (CameraMode, RTFormat, RTRenderMode) = (RTCameraMode.Perspective, RenderTextureFormat.ARGBHalf, RTRenderMode.Normal);
    }

    public void OnRecycle()
    {
        Forget();
        (Width, Height, Factor_FOV, Position, EulerAngle, FocalFace, IsParticle) = (0, 0, 0, default, default, false, 0);
        (RawImage, RenderTexture, Model) = (null, null, null);
    }

    public void Recycle() => ZObjectPool<ZModel2RTData>.Shared.Recycle(this);

    internal bool AnalysisAndCheck()
    {
        if (Width < 1 || Height < 1)
            ZDebug.LogError("data's RT width || height is zero !");
        else if (RTRenderMode == RTRenderMode.Normal && !RawImage)
            ZDebug.LogError("rawImage is null!");
        else
            return true;
        return false;
    }

    /// <summary>Shows the parts that the model has now. Their skin moves although no camera of the scene sees it.</summary>
    internal void UpdateRenderersByModel()
    {
        if (Model is not { Loaded: true } model)
            return;
        model.CheckAttrChanged();
        if (model.IsManualUpdate)
            model.Update(Time.DeltaTime);
        Renew(model.RenderComp?.Renderers ?? []);
    }

    /// <summary>Mostly the parts are those of the last frame.</summary>
    internal void Renew(ZModelRenderMatBase?[] parts)
    {
        var count = 0;
        foreach (var part in parts)
        {
            if (part is not ZModelRenderMat { Render: var renderer } surface)
                continue;
            if (renderer is SkinnedMeshRenderer skin)
                skin.UpdateWhenOffscreen = true;
            if (count < Renders.Count && ReferenceEquals(Renders[count], renderer))
                RendersMats[count] = surface.RenderSharedMaterials;
            else
            {
                Forget(count);
                Add(renderer, surface.RenderSharedMaterials);
            }
            count++;
        }
        Forget(count);
    }

    internal void Add(Renderer? renderer, Material?[] materials)
    {
        if (renderer is ParticleRenderer && renderer.GetComponent<TrailRenderer>() != null && Renders.Count < 64)
            IsParticle |= 1ul << Renders.Count;
        Renders.Add(renderer);
        RendersMats.Add(materials);
    }

    /// <param name="from">the first that goes</param>
    void Forget(int from = 0)
    {
        if (from == Renders.Count)
            return;
        for (var i = from; i < Renders.Count; i++)
            if (Renders[i] is SkinnedMeshRenderer skin && skin)
                skin.UpdateWhenOffscreen = false;
        Renders.RemoveRange(from, Renders.Count - from);
        RendersMats.RemoveRange(from, RendersMats.Count - from);
        IsParticle &= (1ul << from) - 1;
    }
}
