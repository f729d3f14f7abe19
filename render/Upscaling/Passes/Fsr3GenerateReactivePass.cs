/*
 * Binds the solid colours, the finished colours and a motion mask to one compute shader, which
 * writes a reactive mask. The work is started through the overload that takes a
 * GenerateReactiveDescription; the inherited one is empty, so a caller that goes through the base
 * type gets no dispatch.
 */
using static FidelityFX.Fsr3ShaderIDs;

namespace FidelityFX;

/// <summary>Finds what was drawn over the solid things.</summary>
sealed class Fsr3GenerateReactivePass : Fsr3Pipeline
{
    readonly ComputeBuffer _generateReactiveConstants;

    /// <summary>
    /// The base gets null for its constants, so Run leaves CbFsr3 alone and the pass brings just
    /// the buffer it sets under CbGenReactive.
    /// </summary>
    public Fsr3GenerateReactivePass(in Fsr3.ContextDescription contextDescription, Fsr3Resources resources, ComputeBuffer generateReactiveConstants) : base(contextDescription, resources, null)
    {
        _generateReactiveConstants = generateReactiveConstants;
        LoadComputeShader("FSR3/ffx_fsr3upscaler_autogen_reactive_pass");
    }

    /// <summary>It is no part of an upscale.</summary>
    public override void ScheduleDispatch(CommandList commandList, Fsr3.DispatchDescription dispatchDescription, int frameIndex, int dispatchX, int dispatchY) { }

    public void ScheduleDispatch(CommandList commandList, Fsr3.GenerateReactiveDescription generateReactiveDescription, int dispatchX, int dispatchY)
    {
        BindIfSet(commandList, SrvOpaqueOnly, generateReactiveDescription.ColorOpaqueOnly, TexturePart.Color);
        BindIfSet(commandList, SrvInputColor, generateReactiveDescription.ColorPreUpscale, TexturePart.Color);
        BindIfSet(commandList, SrvInputMotionMask, generateReactiveDescription.MotionMask, TexturePart.Color);
        BindIfSet(commandList, UavAutoReactive, generateReactiveDescription.OutReactive);
        commandList.SetComputeConstants(ComputeShader!, CbGenReactive, _generateReactiveConstants);
        Run(commandList, dispatchX, dispatchY);
    }
}
