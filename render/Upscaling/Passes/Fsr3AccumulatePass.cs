/*
 * Blends the prepared colour of this frame with the history and writes the new history. It reads
 * one half of each texture pair and writes the other, chosen by frameIndex, so that index must be
 * 0 or 1. It runs after the passes that fill the temporary textures it binds, and its group counts
 * cover the display size.
 */
using static FidelityFX.Fsr3ShaderIDs;

namespace FidelityFX;

/// <summary>Takes a frame into the large picture.</summary>
sealed class Fsr3AccumulatePass : Fsr3Pipeline
{
    const string SharpeningKeyword = "FFX_FSR3UPSCALER_OPTION_APPLY_SHARPENING";

    /// <summary>Its devices lose too much with small numbers.</summary>
    const int PreciseVendor = 0x10DE;

    readonly LocalKeyword _sharpeningKeyword;

    public Fsr3AccumulatePass(in Fsr3.ContextDescription contextDescription, Fsr3Resources resources, ComputeBuffer constants) : base(contextDescription, resources, constants)
    {
        LoadComputeShader("FSR3/ffx_fsr3upscaler_accumulate_pass");
        // Looked up once, after loading, since the keyword belongs to the loaded shader.
        _sharpeningKeyword = ComputeShader!.Keyword(SharpeningKeyword);
    }

    /// <summary>
    /// Turns half precision off for one vendor's devices and leaves it on for the rest.
    /// </summary>
    protected override bool AllowFP16 => GraphicsDevice.VendorId != PreciseVendor;

    public override void ScheduleDispatch(CommandList commandList, Fsr3.DispatchDescription dispatchDescription, int frameIndex, int dispatchX, int dispatchY)
    {
        // Set either way at each dispatch, or the choice of an earlier frame would stay in force.
        commandList.SetKeyword(ComputeShader!, _sharpeningKeyword, dispatchDescription.EnableSharpening);
        // Vectors of display size can be read as they come; otherwise this frame's dilated ones
        // are used.
        if (ContextDescription.Flags.HasFlag(Fsr3.InitializationFlags.EnableDisplayResolutionMotionVectors))
            BindIfSet(commandList, SrvInputMotionVectors, dispatchDescription.MotionVectors);
        else
            Bind(commandList, SrvDilatedMotionVectors, Resources.DilatedMotionVectors[frameIndex]);
        BindIfSet(commandList, SrvInputExposure, dispatchDescription.Exposure);
        // A temporary texture, found by the id under which it was taken.
        Bind(commandList, SrvDilatedReactiveMasks, new(UavDilatedReactiveMasks));
        // The half that the last frame wrote; its partner at frameIndex is bound below for
        // writing.
        Bind(commandList, SrvInternalUpscaled, Resources.InternalUpscaled[1 - frameIndex]);
        Bind(commandList, SrvLockStatus, Resources.LockStatus[1 - frameIndex]);
        Bind(commandList, SrvPreparedInputColor, new(UavPreparedInputColor));
        Bind(commandList, SrvLanczosLut, Resources.LanczosLut);
        Bind(commandList, SrvUpscaleMaximumBiasLut, Resources.MaximumBiasLut);
        Bind(commandList, SrvSceneLuminanceMips, Resources.SceneLuminance);
        Bind(commandList, SrvAutoExposure, Resources.AutoExposure);
        Bind(commandList, SrvLumaHistory, Resources.LumaHistory[1 - frameIndex]);
        Bind(commandList, UavInternalUpscaled, Resources.InternalUpscaled[frameIndex]);
        Bind(commandList, UavLockStatus, Resources.LockStatus[frameIndex]);
        Bind(commandList, UavLumaHistory, Resources.LumaHistory[frameIndex]);
        BindIfSet(commandList, UavUpscaledOutput, dispatchDescription.Output);
        Run(commandList, dispatchX, dispatchY);
    }
}
