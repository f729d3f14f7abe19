using Halvor.Rendering;

namespace FidelityFX;

/// <summary>The large picture of one camera and what it remembers from frame to frame.</summary>
public sealed class Fsr3Context : IDisposable
{
    const int Group = 8;
    /// <summary>The least sharpening is that much weaker than the strongest.</summary>
    const float Stops = 2;

    static readonly int color = Id("r_input_color_jittered"), depth = Id("r_input_depth"), previousDepth = Id("r_input_pre_depth"), motion = Id("r_input_motion_vectors"), reactive = Id("r_reactive_mask"),
        opaqueOnly = Id("r_input_opaque_only"), prepared = Id("r_prepared"), history = Id("r_internal_upscaled_color"), locks = Id("r_lock_status"), sharpenInput = Id("r_rcas_input"),
        preparedOut = Id("rw_prepared"), historyOut = Id("rw_internal_upscaled_color"), locksOut = Id("rw_lock_status"), output = Id("rw_upscaled_output"), reactiveOut = Id("rw_output_autoreactive"),
        sizes = Id("_Sizes"), frame = Id("_Frame"), reactiveParams = Id("_ReactiveParams");

    readonly ComputeShader compute;
    readonly Vector2Int displaySize;
    readonly int prepare, accumulate, sharpen, generateReactive;
    // They take turns: one is read while the other is written.
    readonly RenderTexture[] upscaled, lockStatus;
    int turn;
    bool isNew = true;

    public Fsr3Context(ComputeShader compute, Vector2Int displaySize)
    {
        ArgumentNullException.ThrowIfNull(compute);
        (this.compute, this.displaySize) = (compute, displaySize);
        (prepare, accumulate, sharpen, generateReactive) = (Kernel("Prepare"), Kernel("Accumulate"), Kernel("Sharpen"), Kernel("Reactive"));
        upscaled = Pair("FSR3_InternalUpscaled", GraphicsFormat.R16G16B16A16_SFloat);
        lockStatus = Pair("FSR3_LockStatus", GraphicsFormat.R16G16_SFloat);
    }

    public Vector2Int DisplaySize => displaySize;

    public void GenerateReactiveMask(Fsr3.GenerateReactiveDescription g, CommandList cmd)
    {
        ArgumentNullException.ThrowIfNull(g);
        ArgumentNullException.ThrowIfNull(cmd);
        cmd.SetComputeVector(compute, reactiveParams, new Vector4(g.Scale, g.CutoffThreshold, g.BinaryValue));
        cmd.SetComputeTexture(compute, generateReactive, opaqueOnly, g.ColorOpaqueOnly);
        cmd.SetComputeTexture(compute, generateReactive, color, g.ColorPreUpscale);
        cmd.SetComputeTexture(compute, generateReactive, reactiveOut, g.OutReactive);
        Dispatch(cmd, generateReactive, g.RenderSize);
    }

    /// <summary>Takes a frame into the large picture and writes that into the output.</summary>
    public void Dispatch(Fsr3.DispatchDescription d, CommandList cmd)
    {
        ArgumentNullException.ThrowIfNull(d);
        ArgumentNullException.ThrowIfNull(cmd);
        var (now, before) = (turn, 1 - turn);
        var resets = d.Reset || isNew;
        cmd.SetComputeVector(compute, sizes, new Vector4(d.RenderSize.X, d.RenderSize.Y, displaySize.X, displaySize.Y));
        var ratio = d.CameraFar / d.CameraNear;
        cmd.SetComputeVectors(compute, frame,
        [
            new Vector4(d.JitterOffset.X, d.JitterOffset.Y, resets ? 1 : 0, d.Sharpness > 0 ? MathF.Pow(2, Stops * (MathF.Min(d.Sharpness, 1) - 1)) : 0),
            // A depth texel z stands for the distance 1 / (z * x + y).
            new Vector4((1 - ratio) / d.CameraFar, ratio / d.CameraFar),
        ]);

        cmd.GetTemporary(prepared, new RenderTextureDescriptor { Width = d.RenderSize.X, Height = d.RenderSize.Y, Format = GraphicsFormat.R16G16B16A16_SFloat, RandomWrite = true, Samples = 1 }, FilterMode.Point);
        cmd.SetComputeTexture(compute, prepare, depth, d.Depth, 0, TexturePart.Depth);
        cmd.SetComputeTexture(compute, prepare, previousDepth, d.PreDepth);
        cmd.SetComputeTexture(compute, prepare, motion, d.MotionVectors);
        cmd.SetComputeTexture(compute, prepare, reactive, d.Reactive);
        cmd.SetComputeTexture(compute, prepare, color, d.Color);
        cmd.SetComputeTexture(compute, prepare, preparedOut, new RenderTargetId(prepared));
        Dispatch(cmd, prepare, d.RenderSize);

        cmd.SetComputeTexture(compute, accumulate, color, d.Color);
        cmd.SetComputeTexture(compute, accumulate, prepared, new RenderTargetId(prepared));
        cmd.SetComputeTexture(compute, accumulate, history, upscaled[before]);
        cmd.SetComputeTexture(compute, accumulate, locks, lockStatus[before]);
        cmd.SetComputeTexture(compute, accumulate, historyOut, upscaled[now]);
        cmd.SetComputeTexture(compute, accumulate, locksOut, lockStatus[now]);
        Dispatch(cmd, accumulate, displaySize);

        cmd.SetComputeTexture(compute, sharpen, sharpenInput, upscaled[now]);
        cmd.SetComputeTexture(compute, sharpen, output, d.Output);
        Dispatch(cmd, sharpen, displaySize);
        cmd.ReleaseTemporary(prepared);
        (turn, isNew) = (before, false);
    }

    public void Dispose()
    {
        foreach (var texture in (ReadOnlySpan<RenderTexture>)[.. upscaled, .. lockStatus])
            texture.Release();
    }

    void Dispatch(CommandList cmd, int kernel, Vector2Int size) => cmd.Dispatch(compute, kernel, (size.X + Group - 1) / Group, (size.Y + Group - 1) / Group, 1);

    int Kernel(string name) => compute.FindKernel(name) is >= 0 and var kernel ? kernel : throw new ArgumentException($"{compute.Name} has no kernel {name}.");

    RenderTexture[] Pair(string name, GraphicsFormat format) => [.. Enumerable.Range(1, 2).Select(i =>
    {
        var texture = new RenderTexture(new RenderTextureDescriptor { Width = displaySize.X, Height = displaySize.Y, Format = format, RandomWrite = true, Samples = 1 }) { Name = name + i };
        texture.Create();
        return texture;
    })];

    static int Id(string name) => Shader.PropertyId(name);
}
