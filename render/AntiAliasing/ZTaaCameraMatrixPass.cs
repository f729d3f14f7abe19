/*
 * Shifts the projection by a fraction of a pixel and publishes the matrices that go with it.
 * OnSetup takes the next pair from the camera's TAAHaltonSequence, turns it into an offset and
 * keeps the moved projection in that sequence. Draw, which needs this done, sets it for later
 * drawing, along with the previous matrices that ZTaaRenderPass.OnCleanup stored. ZTaaRenderPass
 * also reads the offset and the filter size to weigh neighbouring pixels.
 */
namespace Halvor.Rendering;

/// <summary>Moves the camera by less than a pixel, another way in every frame, for all that is drawn after it.</summary>
public sealed class ZTaaCameraMatrixPass : ZScriptableRendererPassSingleton<ZTaaCameraMatrixPass>
{
    const int CVarTemporalAASamplesValue = 8;
    const float Spread = 0.47f, SmallestFilter = 0.05f;

    static readonly int previousPlain = Shader.PropertyId("_PrevViewProjNonJittered"), previous = Shader.PropertyId("_PrevViewProjJittered"), plain = Shader.PropertyId("_ViewProjNonJittered"),
        present = Shader.PropertyId("_ViewProjJittered"), inverse = Shader.PropertyId("_ViewProjJitteredInv"), sample = Shader.PropertyId("_UE_MF_TemporalSamplerIndex"),
        jitter = Shader.PropertyId("_TAA_Jitter"), moves = Shader.PropertyId("_TAA_MOTION_VECTOR");

    /// <summary>How far the points lie apart, in pixels.</summary>
    [SerializeField] float m_TemporalAAFilterSize = 1;

    internal float FilterSize => m_TemporalAAFilterSize;
    public int TemporalSampleIndex { get; private set; }
    /// <summary>In pixels.</summary>
    public Vector2 TemporalAAProjectionJitter { get; private set; }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => ZTaaRenderPass.IsRuntimeActive;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var data = ref renderingData.cameraData;
        // Draw takes the sequence for granted, so without one the pass marks itself as not
        // configured.
        if (!ZTaaRenderPass.Runs || ZTaaRenderPass.GetTAAHaltonSequence(data.camera) is not { } sequence)
        {
            isConfigureSuccess = false;
            return;
        }
        // Another setup for the same camera in one frame keeps the offset it already has.
        if (sequence.frameCount == Time.FrameCount)
            return;
        // Runs from 0 to 7 but does not choose the offset; the sequence does, and it repeats only
        // after 1023 pairs.
        TemporalSampleIndex = (TemporalSampleIndex + 1) % CVarTemporalAASamplesValue;
        sequence.currentOffset = sequence.Get();
        TemporalAAProjectionJitter = JitterOf(sequence.currentOffset, m_TemporalAAFilterSize);
        var (width, height) = (data.cameraTargetDescriptor.Width, data.cameraTargetDescriptor.Height);
        sequence.currentMatrix = Moved(data.GetProjectionMatrix(), new Vector2(TemporalAAProjectionJitter.X / width, TemporalAAProjectionJitter.Y / height), data.camera.Orthographic);
        sequence.frameCount = Time.FrameCount;
        cmd.SetGlobalFloat(sample, Time.FrameCount);
        cmd.SetGlobalVector(jitter, new Vector4(TemporalAAProjectionJitter.X / width, TemporalAAProjectionJitter.Y / height));
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var data = ref renderingData.cameraData;
        var sequence = ZTaaRenderPass.GetTAAHaltonSequence(data.camera)!;
        var view = data.GetViewMatrix();
        // Built the same way as prevViewProjJittered in ZTaaRenderPass.OnCleanup, so that the two
        // frames can be compared.
        var jittered = GraphicsDevice.GpuProjection(sequence.currentMatrix, true) * view;
        cmd.SetGlobalInt(moves, 1);
        cmd.SetViewProjection(view, sequence.currentMatrix);
        cmd.SetGlobalMatrix(previousPlain, sequence.prevViewProjNonJittered);
        cmd.SetGlobalMatrix(previous, sequence.prevViewProjJittered);
        cmd.SetGlobalMatrix(plain, data.GetGPUProjectionMatrix() * view);
        cmd.SetGlobalMatrix(present, jittered);
        cmd.SetGlobalMatrix(inverse, jittered.Inverse);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => cmd.SetGlobalInt(moves, 0);

    /// <summary>Normally distributed, but never more than half a pixel from the middle.</summary>
    internal static Vector2 JitterOf(Vector2 chance, float filterSize)
    {
        // The floor keeps sigma above zero for the division below, and catches NaN too, as that
        // fails the comparison.
        var sigma = Spread * (filterSize >= SmallestFilter ? filterSize : SmallestFilter);
        // Cuts the bell curve at half a pixel: with a filter size of 1, sigma is 0.47 and window
        // about 0.568, so chance.X near 0 gives a radius near 0.5, and 1 gives 0. For tiny filters
        // window underflows to 0; the logarithm then stays finite only because Get returns no pair
        // with X at 0.
        var window = MathF.Exp(-0.5f * (0.5f / sigma) * (0.5f / sigma));
        var radius = sigma * MathF.Sqrt(-2 * MathF.Log(chance.X + (1 - chance.X) * window));
        var (sine, cosine) = MathF.SinCos(2 * MathF.PI * chance.Y);
        return new Vector2(radius * cosine, radius * sine);
    }

    /// <param name="by">In shares of the picture.</param>
    static Matrix4x4 Moved(Matrix4x4 projection, Vector2 by, bool orthographic)
    {
        // Clip space is 2 wide, hence the factor: a quarter of a pixel in 1000 changes the entry
        // by 0.0005. Without perspective the shift is a plain translation; with it, the entry is
        // multiplied by z and divided by -z, so the opposite sign moves the picture the same way.
        if (orthographic)
        {
            projection.M03 -= 2 * by.X;
            projection.M13 -= 2 * by.Y;
        }
        else
        {
            projection.M02 += 2 * by.X;
            projection.M12 += 2 * by.Y;
        }
        return projection;
    }
}
