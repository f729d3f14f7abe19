/*
 * Measures luminance from the input colour, writing two mips of the scene luminance and the single
 * exposure texel. It takes tile counts for its groups, not the counts of the other passes, and
 * needs the tile constants uploaded beforehand.
 */
using static FidelityFX.Fsr3ShaderIDs;

namespace FidelityFX;

/// <summary>How bright the picture is, region by region and as a whole.</summary>
sealed class Fsr3ComputeLuminancePyramidPass : Fsr3Pipeline
{
    readonly ComputeBuffer _spdConstants;

    public Fsr3ComputeLuminancePyramidPass(in Fsr3.ContextDescription contextDescription, Fsr3Resources resources, ComputeBuffer constants, ComputeBuffer spdConstants) : base(contextDescription, resources, constants)
    {
        // Only kept, not owned: the context disposes of the buffer.
        _spdConstants = spdConstants;
        LoadComputeShader("FSR3/ffx_fsr3upscaler_compute_luminance_pyramid_pass");
    }

    public override void ScheduleDispatch(CommandList commandList, Fsr3.DispatchDescription dispatchDescription, int frameIndex, int dispatchX, int dispatchY)
    {
        BindIfSet(commandList, SrvInputColor, dispatchDescription.Color, TexturePart.Color);
        Bind(commandList, UavSpdAtomicCount, Resources.SpdAtomicCounter);
        Bind(commandList, UavExposureMipLumaChange, Resources.SceneLuminance, ShadingChangeMipLevel);
        Bind(commandList, UavExposureMip5, Resources.SceneLuminance, ShadingChangeMipLevel + 1);
        // It goes on from the last one.
        Bind(commandList, SrvAutoExposure, Resources.AutoExposure);
        // The same texture as the input above, not half of a pair, so a frame that skips this pass
        // leaves the exposure as it was.
        Bind(commandList, UavAutoExposure, Resources.AutoExposure);
        commandList.SetComputeConstants(ComputeShader!, CbSpd, _spdConstants);
        Run(commandList, dispatchX, dispatchY);
    }
}
