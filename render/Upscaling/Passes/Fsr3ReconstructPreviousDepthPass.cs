/*
 * Gives one shader the colours, depth, motion vectors and exposure of this frame and the depth
 * kept from the last one, and has it write the dilated motion vectors.
 */
using static FidelityFX.Fsr3ShaderIDs;

namespace FidelityFX;

/// <summary>Where each pixel was, and how far away that was which one saw there.</summary>
sealed class Fsr3ReconstructPreviousDepthPass : Fsr3Pipeline
{
    public Fsr3ReconstructPreviousDepthPass(in Fsr3.ContextDescription contextDescription, Fsr3Resources resources, ComputeBuffer constants) : base(contextDescription, resources, constants) =>
        LoadComputeShader("FSR3/ffx_fsr3upscaler_reconstruct_previous_depth_pass");

    public override void ScheduleDispatch(CommandList commandList, Fsr3.DispatchDescription dispatchDescription, int frameIndex, int dispatchX, int dispatchY)
    {
        BindIfSet(commandList, SrvInputColor, dispatchDescription.Color, TexturePart.Color);
        BindDepth(commandList, dispatchDescription);
        BindIfSet(commandList, SrvInputMotionVectors, dispatchDescription.MotionVectors);
        BindIfSet(commandList, SrvInputExposure, dispatchDescription.Exposure);
        // If there is no earlier depth, this throws with the name PreDepth and nothing is
        // dispatched. ZFSR3RenderPass fills it in before each of its dispatches.
        BindRequired(commandList, SrvInputPreDepth, dispatchDescription.PreDepth, nameof(dispatchDescription.PreDepth));
        // The other element of the pair is left alone and still holds the vectors of the last
        // frame.
        Bind(commandList, UavDilatedMotionVectors, Resources.DilatedMotionVectors[frameIndex]);
        Run(commandList, dispatchX, dispatchY);
    }
}
