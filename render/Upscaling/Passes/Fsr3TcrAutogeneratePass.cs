/*
 * Gives one shader the solid and finished colours of this frame and of the last, and has it write
 * two masks, AutoReactive and AutoComposition. The pairs PrevPreAlpha and PrevPostAlpha carry the
 * colours from frame to frame: what is written in one is read in the next.
 */
using static FidelityFX.Fsr3ShaderIDs;

namespace FidelityFX;

/// <summary>Finds what one can see through, and what changes by itself, from the solid and the finished colours of two frames.</summary>
sealed class Fsr3TcrAutogeneratePass : Fsr3Pipeline
{
    readonly ComputeBuffer _tcrAutogenerateConstants;

    public Fsr3TcrAutogeneratePass(in Fsr3.ContextDescription contextDescription, Fsr3Resources resources, ComputeBuffer constants, ComputeBuffer tcrAutogenerateConstants) : base(contextDescription, resources, constants)
    {
        _tcrAutogenerateConstants = tcrAutogenerateConstants;
        LoadComputeShader("FSR3/ffx_fsr3upscaler_tcr_autogen_pass");
    }

    public override void ScheduleDispatch(CommandList commandList, Fsr3.DispatchDescription dispatchDescription, int frameIndex, int dispatchX, int dispatchY)
    {
        BindIfSet(commandList, SrvOpaqueOnly, dispatchDescription.ColorOpaqueOnly, TexturePart.Color);
        BindIfSet(commandList, SrvInputColor, dispatchDescription.Color, TexturePart.Color);
        BindIfSet(commandList, SrvInputMotionVectors, dispatchDescription.MotionVectors);
        // With frameIndex 0 element 1 is read and element 0 written, with 1 the other way round.
        // The index has to be 0 or 1 and change with each frame, or the colours read would not be
        // those of the last one.
        Bind(commandList, SrvPrevColorPreAlpha, Resources.PrevPreAlpha[1 - frameIndex]);
        Bind(commandList, SrvPrevColorPostAlpha, Resources.PrevPostAlpha[1 - frameIndex]);
        Bind(commandList, UavAutoReactive, Resources.AutoReactive);
        Bind(commandList, UavAutoComposition, Resources.AutoComposition);
        Bind(commandList, UavPrevColorPreAlpha, Resources.PrevPreAlpha[frameIndex]);
        Bind(commandList, UavPrevColorPostAlpha, Resources.PrevPostAlpha[frameIndex]);
        commandList.SetComputeConstants(ComputeShader!, CbGenReactive, _tcrAutogenerateConstants);
        Run(commandList, dispatchX, dispatchY);
    }
}
