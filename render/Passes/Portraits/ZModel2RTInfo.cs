using DAraz.Pool;

namespace Halvor.Rendering;

/// <summary>A picture of a model or an effect that is drawn anew in every frame. Whoever shows it fills it in.</summary>
public sealed class ZModel2RTInfo : IObjPooled
{
    const int MostFrames = 30;

    /// <summary>Lists of the owner, which may change them between frames.</summary>
    public IReadOnlyList<Renderer?>? Renders;
    /// <summary>For each renderer those of its parts.</summary>
    public IReadOnlyList<Material?[]>? Materials;
    /// <summary>A bit for each renderer whose particles have trails.</summary>
    public ulong IsParticle;
    public Matrix4x4 ViewMatrix, ProjectionMatrix;
    public RTCameraMode rTCameraMode;
    public RTRenderMode rTRenderMode;
    public Vector4 RTCameraPos;
    public RenderTexture? RT;
    /// <summary>While false, the picture stays as it is.</summary>
    public bool IsPlaying;

    internal Material? Finish;

    /// <summary>How often it was drawn; no more than 30 are counted.</summary>
    public int Frame { get; private set; }

    public static ZModel2RTInfo Rent() => ZObjectPool<ZModel2RTInfo>.Shared.Rent();
    public static void Return(ref ZModel2RTInfo? info) => ZObjectPool<ZModel2RTInfo>.Shared.Return(ref info);

    public void OnRent() => IsPlaying = true;

    public void OnRecycle()
    {
        if (Finish is { } finish && finish)
            VeltObject.Destroy(finish);
        (Renders, Materials, RT, Finish) = (null, null, null, null);
        (ViewMatrix, ProjectionMatrix, RTCameraPos) = (Matrix4x4.Identity, Matrix4x4.Identity, default);
        (rTCameraMode, rTRenderMode, IsParticle, Frame) = (RTCameraMode.Perspective, RTRenderMode.Normal, 0, 0);
    }

    public void Recycle() => ZObjectPool<ZModel2RTInfo>.Shared.Recycle(this);

    internal void Count() => Frame = Math.Min(Frame + 1, MostFrames);
}
