/*
 * Holds what the compute passes share: a shader with its kernel, the description and resources of
 * the context, and helpers that bind and dispatch. A derived constructor calls LoadComputeShader,
 * which fills ComputeShader and KernelIndex; its ScheduleDispatch then binds textures and ends in
 * Run, which adds the common constants and dispatches. The helpers use the shader without a null
 * check, so loading has to come first and nothing may be scheduled after Dispose.
 */
namespace FidelityFX;

/// <summary>One calculation of the upscaler, with its shader.</summary>
abstract class Fsr3Pipeline : IDisposable
{
    /// <summary>Level of the luminance pyramid by which one sees that the light has changed.</summary>
    internal const int ShadingChangeMipLevel = 4;

    const int WideGroups = 64;

    protected readonly Fsr3.ContextDescription ContextDescription;
    protected readonly Fsr3Resources Resources;
    protected readonly ComputeBuffer? Constants;
    protected ComputeShader? ComputeShader;
    protected int KernelIndex;

    protected Fsr3Pipeline(in Fsr3.ContextDescription contextDescription, Fsr3Resources resources, ComputeBuffer? constants) =>
        (ContextDescription, Resources, Constants) = (contextDescription, resources, constants);

    /// <summary>
    /// A pass that overrides this with false keeps FFX_HALF off even if the context asks for FP16.
    /// It is read while the derived constructor is still running, so an override must not depend on
    /// fields set after the shader is loaded.
    /// </summary>
    protected virtual bool AllowFP16 => true;

    public virtual void Dispose() => UnloadComputeShader();

    /// <param name="frameIndex">Which of each pair of textures is written; the other one is from the last frame.</param>
    public abstract void ScheduleDispatch(CommandList commandList, Fsr3.DispatchDescription dispatchDescription, int frameIndex, int dispatchX, int dispatchY);

    protected void LoadComputeShader(string name) => LoadComputeShader(name, ContextDescription.Flags, ref ComputeShader, ref KernelIndex);

    void LoadComputeShader(string name, Fsr3.InitializationFlags flags, ref ComputeShader? shader, ref int kernelIndex)
    {
        // A shader already held is kept and the callback is not asked again. If the callback gives
        // null, the exception carries the name of the shader.
        shader ??= ContextDescription.Callbacks.LoadComputeShader(name)
            ?? throw new FileNotFoundException($"Shader '{name}' could not be loaded! Please ensure it is included in the project correctly.", name);
        kernelIndex = shader.FindKernel("CS");
        // Another upscaler may have had it before.
        shader.SetKeyword(shader.Keyword("FFX_FSR3UPSCALER_OPTION_HDR_COLOR_INPUT"), flags.HasFlag(Fsr3.InitializationFlags.EnableHighDynamicRange));
        // Turned round against its flag: the keyword is on when the flag is absent, as with the
        // flags ZFSR3RenderPass passes.
        shader.SetKeyword(shader.Keyword("FFX_FSR3UPSCALER_OPTION_LOW_RESOLUTION_MOTION_VECTORS"), !flags.HasFlag(Fsr3.InitializationFlags.EnableDisplayResolutionMotionVectors));
        shader.SetKeyword(shader.Keyword("FFX_FSR3UPSCALER_OPTION_JITTERED_MOTION_VECTORS"), flags.HasFlag(Fsr3.InitializationFlags.EnableMotionVectorsJitterCancellation));
        shader.SetKeyword(shader.Keyword("FFX_FSR3UPSCALER_OPTION_INVERTED_DEPTH"), flags.HasFlag(Fsr3.InitializationFlags.EnableDepthInverted));
        shader.SetKeyword(shader.Keyword("FFX_FSR3UPSCALER_OPTION_REPROJECT_USE_LANCZOS_TYPE"), GraphicsDevice.ComputeSubGroupSize == WideGroups);
        shader.SetKeyword(shader.Keyword("FFX_HALF"), flags.HasFlag(Fsr3.InitializationFlags.EnableFP16Usage) && AllowFP16);
    }

    protected void UnloadComputeShader()
    {
        // The shader goes back through the same callbacks that gave it. Setting the field to null
        // afterwards makes a second call do nothing.
        if (ComputeShader is not null)
            ContextDescription.Callbacks.UnloadComputeShader(ComputeShader);
        ComputeShader = null;
    }

    protected void Bind(CommandList commandList, int id, RenderTargetId texture, int mip = 0, TexturePart part = TexturePart.Default) =>
        commandList.SetComputeTexture(ComputeShader!, KernelIndex, id, texture, mip, part);

    /// <summary>
    /// A texture that is None is passed over without a word; where the shader cannot do without it,
    /// BindRequired throws instead.
    /// </summary>
    protected void BindIfSet(CommandList commandList, int id, RenderTargetId texture, TexturePart part = TexturePart.Default)
    {
        if (texture != RenderTargetId.None)
            Bind(commandList, id, texture, 0, part);
    }

    protected void BindRequired(CommandList commandList, int id, RenderTargetId texture, string name) =>
        Bind(commandList, id, texture != RenderTargetId.None ? texture : throw new InvalidOperationException($"{name} has no value."));

    /// <summary>Depth may have been copied into the colours of a texture.</summary>
    protected void BindDepth(CommandList commandList, Fsr3.DispatchDescription d) =>
        BindIfSet(commandList, Fsr3ShaderIDs.SrvInputDepth, d.Depth, d.DepthFormat ? TexturePart.Depth : TexturePart.Color);

    /// <summary>What was bound last is calculated.</summary>
    protected void Run(CommandList commandList, int dispatchX, int dispatchY)
    {
        // Null for a pass that brings its own buffer alone, such as Fsr3GenerateReactivePass.
        if (Constants is not null)
            commandList.SetComputeConstants(ComputeShader!, Fsr3ShaderIDs.CbFsr3, Constants);
        commandList.Dispatch(ComputeShader!, KernelIndex, dispatchX, dispatchY, 1);
    }
}
