/*
 * Packs the ambient occlusion settings into five vectors and uploads them as one global array.
 * UpdateSSAOParams calls Fill, which works the values out from the volume, the projection and two
 * picture sizes: the one the effect reckons in and the one of the scene. Fill also moves the
 * sampling offset on, so each call changes state and belongs once to a frame.
 */
namespace Halvor.Rendering;

/// <summary>What the shader needs to know about the darkness of corners, from the blended settings. Distances are in hundredths of metres.</summary>
[Serializable]
public sealed class SSAOParams
{
    /// <summary>A radius that isn't in the world's measure is a share of the picture.</summary>
    const float ShareOfPicture = 400;
    /// <summary>
    /// Length of the cycle that offsetIndex goes through when temporal antialiasing doesn't supply
    /// the index.
    /// </summary>
    const int Samples = 8;

    static readonly int block = Shader.PropertyId("_ScreenSpaceAOParams");

    public float staticFraction = 1, mipThreshold = 0.01f;
    readonly Vector4[] m_screenSpaceAOParams = new Vector4[5];
    int offsetIndex;

    public void UpdateSSAOParams(CommandList cmd, ZSsaoVolume volume, in Matrix4x4 projection, Vector2 inputView, Vector2 sceneView)
    {
        Fill(volume, projection, inputView, sceneView);
        cmd.SetGlobalVectors(block, m_screenSpaceAOParams);
    }

    /// <summary>
    /// The returned span looks into the array this object keeps, so the next call overwrites what
    /// it shows.
    /// </summary>
    internal ReadOnlySpan<Vector4> Fill(ZSsaoVolume volume, in Matrix4x4 projection, Vector2 inputView, Vector2 sceneView)
    {
        // How many times wider the scene is than the input: 3840 over 2560 gives 1.5, and 1 means
        // equal widths.
        var scale = sceneView.X / inputView.X;
        var inWorld = volume.radiusInWorldSpace.Value;
        // At a scale of 1 the logarithm is 0 and mipScale drops out: a radius of 40 that isn't in
        // the world's measure gives 40 / 400 / 4 = 0.025. At a scale of 2 the result is multiplied
        // by mipScale once.
        var radius = (inWorld ? volume.radius.Value : volume.radius.Value / ShareOfPicture) * MathF.Pow(volume.mipScale.Value, MathF.Log2(scale)) / 4;
        staticFraction = Math.Clamp(staticFraction, 0, 1);
        // At least 1, because the fade is divided by below.
        var fade = MathF.Max(1, volume.fadeOutRadius.Value);
        // Follows the camera's jitter while temporal antialiasing runs without FSR3. Otherwise it
        // counts 1, 2, up to 7, then 0, going on from the last index.
        offsetIndex = ZTaaRenderPass.IsRuntimeActive && !ZFSR3RenderPass.IsRuntimeActive && ZTaaCameraMatrixPass.Instance is { } jitter ? jitter.TemporalSampleIndex : (offsetIndex + 1) % Samples;

        m_screenSpaceAOParams[0] = new(volume.power.Value, volume.bias.Value / 1000, 0.0125f, volume.intensity.Value);
        m_screenSpaceAOParams[1] = new(inputView.X / ZSsaoPass.ChanceSide, inputView.Y / ZSsaoPass.ChanceSide, radius, sceneView.X / sceneView.Y);
        m_screenSpaceAOParams[2] = new(scale, mipThreshold / scale, inWorld ? 1 : 0, volume.mipBlend.Value);
        // Shifts the lookup into the random texture by a different amount for each index: index 3
        // gives 7.44 / 64, about 0.116, across.
        m_screenSpaceAOParams[3] = new(2.48f * offsetIndex / ZSsaoPass.ChanceSide, 7.52f * offsetIndex / ZSsaoPass.ChanceSide, staticFraction, projection.M00);
        // The first two numbers form a line over the distance that is 0 where the fade begins and
        // 1 at fadeOutDistance. For a distance of 8000 and a fade of 5000 they are 0.0002 and
        // -0.6, which gives 0 at 3000 and 1 at 8000.
        m_screenSpaceAOParams[4] = new(1 / fade, -(volume.fadeOutDistance.Value - fade) / fade, volume.ambientOcclusionStepMipLevelFactor.Value, volume.fadeOutDistance.Value);
        return m_screenSpaceAOParams;
    }
}
