/*
 * Gives the camera a jittered projection and hands shaders the view-projection matrices of this
 * frame and the last, with and without jitter. OnSetup has to run before Draw, which uses the
 * matrix made there. A derived class sets Jitter and builds the matrix, and may take its offsets
 * from PlaceOf.
 */
namespace Halvor.Rendering;

/// <summary>Moves the camera by less than a pixel, another way in every frame, for a vendor's enlarger.</summary>
public abstract class JitterPass<T> : ZScriptableRendererPassSingleton<T> where T : JitterPass<T>
{
    static readonly int previousPlain = Shader.PropertyId("_PrevViewProjNonJittered"), previous = Shader.PropertyId("_PrevViewProjJittered"), plain = Shader.PropertyId("_ViewProjNonJittered"),
        present = Shader.PropertyId("_ViewProjJittered"), inverse = Shader.PropertyId("_ViewProjJitteredInv"), offset = Shader.PropertyId("_JitterOffset"), moves = Shader.PropertyId("_TAA_MOTION_VECTOR");

    protected int frameIndex_;
    /// <summary>
    /// The two previous matrices and the last jitter hold default values until the first Draw has
    /// ended.
    /// </summary>
    Matrix4x4 prevViewProjNonJittered_, prevViewProjJittered_, jitterMatrix;
    Vector2 last;

    /// <summary>In pixels of the small picture.</summary>
    public Vector2 Jitter { get; protected set; }

    protected abstract Matrix4x4 GetJitteredProjectionMatrix(Matrix4x4 projection, int width, int height);

    /// <summary>How the jitter has changed, as shaders of this enlarger want it.</summary>
    protected abstract Vector4 OffsetOf(Vector2 change);

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var data = ref renderingData.cameraData;
        jitterMatrix = GetJitteredProjectionMatrix(data.GetProjectionMatrix(), data.cameraTargetDescriptor.Width, data.cameraTargetDescriptor.Height);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var data = ref renderingData.cameraData;
        var view = data.GetViewMatrix();
        // Both use the same view, so they differ by the jitter alone.
        Matrix4x4 still = data.GetGPUProjectionMatrix() * view, moved = GraphicsDevice.GpuProjection(jitterMatrix, true) * view;
        cmd.SetViewProjection(view, jitterMatrix);
        cmd.SetGlobalMatrix(plain, still);
        cmd.SetGlobalMatrix(previousPlain, prevViewProjNonJittered_);
        cmd.SetGlobalMatrix(previous, prevViewProjJittered_);
        cmd.SetGlobalMatrix(present, moved);
        cmd.SetGlobalMatrix(inverse, moved.Inverse);
        // Last minus present, as a share of the picture: from 0.25 to -0.25 pixels at a width of
        // 1000 gives 0.0005.
        cmd.SetGlobalVector(offset, OffsetOf(new((last.X - Jitter.X) / data.cameraTargetDescriptor.Width, (last.Y - Jitter.Y) / data.cameraTargetDescriptor.Height)));
        cmd.SetGlobalInt(moves, 0);
        (last, prevViewProjJittered_, prevViewProjNonJittered_) = (Jitter, moved, still);
    }

    /// <summary>Evenly spread over the pixel, and a little by chance.</summary>
    protected static Vector2 PlaceOf(int frame, float antiGhosting)
    {
        // Runs from 1 to 1024 and then repeats, leaving out 0, where the sequence gives 0 in both
        // bases. Frame 0 gives 1/2 and 1/3, hence (0, -0.17) before chance.
        var n = frame % 1024 + 1;
        return new(TAAHaltonSequence.Halton(n, 2) - 0.5f + Chance(), TAAHaltonSequence.Halton(n, 3) - 0.5f + Chance());

        // At most a tenth of a pixel either way when antiGhosting is 1, and nothing when it is 0.
        float Chance() => antiGhosting * 0.1f * (2 * System.Random.Shared.NextSingle() - 1);
    }
}
