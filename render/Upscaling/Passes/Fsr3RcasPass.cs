/*
 * Binds the upscaled picture, and the exposure if there is one, to the sharpening shader, which
 * writes the output of the dispatch. It reads InternalUpscaled[frameIndex], the one of the pair
 * written in this same frame, so the upscaling has to be scheduled before it.
 */
using static FidelityFX.Fsr3ShaderIDs;

namespace FidelityFX;

/// <summary>Sharpens the large picture.</summary>
sealed class Fsr3RcasPass : Fsr3Pipeline
{
    readonly ComputeBuffer _rcasConstants;

    public Fsr3RcasPass(in Fsr3.ContextDescription contextDescription, Fsr3Resources resources, ComputeBuffer constants, ComputeBuffer rcasConstants) : base(contextDescription, resources, constants)
    {
        _rcasConstants = rcasConstants;
        LoadComputeShader("FSR3/ffx_fsr3upscaler_rcas_pass");
    }

    public override void ScheduleDispatch(CommandList commandList, Fsr3.DispatchDescription dispatchDescription, int frameIndex, int dispatchX, int dispatchY)
    {
        BindIfSet(commandList, SrvInputExposure, dispatchDescription.Exposure);
        Bind(commandList, SrvRcasInput, Resources.InternalUpscaled[frameIndex]);
        BindIfSet(commandList, UavUpscaledOutput, dispatchDescription.Output);
        // Run sets just the common constants, so the pass has to set its own buffer before calling
        // it.
        commandList.SetComputeConstants(ComputeShader!, CbRcas, _rcasConstants);
        Run(commandList, dispatchX, dispatchY);
    }
}
