/*
 * Compares this frame's depth and motion with the past, and weighs in the reactive masks. It needs
 * the dilated depth, the reconstructed depth and the motion vectors of this frame, so it must run
 * after the pass that makes them and before the temporary textures are released.
 */
using static FidelityFX.Fsr3ShaderIDs;

namespace FidelityFX;

/// <summary>How much of each pixel's past counts: none where something hid it.</summary>
sealed class Fsr3DepthClipPass : Fsr3Pipeline
{
    public Fsr3DepthClipPass(in Fsr3.ContextDescription contextDescription, Fsr3Resources resources, ComputeBuffer constants) : base(contextDescription, resources, constants) =>
        LoadComputeShader("FSR3/ffx_fsr3upscaler_depth_clip_pass");

    public override void ScheduleDispatch(CommandList commandList, Fsr3.DispatchDescription dispatchDescription, int frameIndex, int dispatchX, int dispatchY)
    {
        BindIfSet(commandList, SrvInputColor, dispatchDescription.Color, TexturePart.Color);
        BindDepth(commandList, dispatchDescription);
        BindIfSet(commandList, SrvInputMotionVectors, dispatchDescription.MotionVectors);
        BindIfSet(commandList, SrvInputExposure, dispatchDescription.Exposure);
        // Neither mask is missing by now, as the context has put a default in place of None.
        BindIfSet(commandList, SrvReactiveMask, dispatchDescription.Reactive);
        BindIfSet(commandList, SrvTransparencyAndCompositionMask, dispatchDescription.TransparencyAndComposition);
        Bind(commandList, SrvReconstructedPrevNearestDepth, new(UavReconstructedPrevNearestDepth));
        Bind(commandList, SrvDilatedMotionVectors, Resources.DilatedMotionVectors[frameIndex]);
        Bind(commandList, SrvDilatedDepth, new(UavDilatedDepth));
        // The other half of the pair, which holds the vectors of the frame before.
        Bind(commandList, SrvPrevDilatedMotionVectors, Resources.DilatedMotionVectors[1 - frameIndex]);
        Run(commandList, dispatchX, dispatchY);
    }
}
