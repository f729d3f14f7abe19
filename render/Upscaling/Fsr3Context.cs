/*
 * Owns everything an upscaler needs between frames: passes, constant buffers, lasting textures and
 * the frame counter. Create must come first, as it fills the fields that the other methods use
 * without a null check, and Destroy ends their life. Constants are set in one-element arrays
 * through ref properties, then uploaded to the buffers that the passes were given.
 * GenerateReactiveMask is a separate job with its own pass and constants, and leaves the frame
 * counter alone.
 */
using System.Runtime.CompilerServices;

namespace FidelityFX;

/// <summary>An upscaler for pictures of one size, with what it remembers from frame to frame.</summary>
public sealed partial class Fsr3Context
{
    /// <summary>
    /// MaxQueuedFrames must stay even: the counter then goes from 15 to 0, odd to even, and the
    /// texture pairs keep taking turns. Group and SharpenGroup are the pixels along one side of a
    /// thread group, and have to match the shaders.
    /// </summary>
    const int MaxQueuedFrames = 16, Group = 8, SharpenGroup = 16, PyramidTile = 64, MostPyramidMips = 12;
    const float LumaMipShare = 1f / 32;

    /// <summary>From the weakest to the strongest, which is four times that.</summary>
    static readonly Fsr3.RcasConstants[] RcasConfigs = [.. Enumerable.Range(0, 21).Select(i => Fsr3.RcasConstants.Of(MathF.Pow(2, i / 10f - 2)))];

    Fsr3.ContextDescription _contextDescription;
    CommandList? _commandBuffer;
    Fsr3Pipeline? _depthClipPipeline, _reconstructPreviousDepthPipeline, _lockPipeline, _accumulatePipeline, _rcasPipeline, _computeLuminancePyramidPipeline, _tcrAutogeneratePipeline;
    /// <summary>
    /// It has a type of its own because its ScheduleDispatch takes another description and no frame
    /// index.
    /// </summary>
    Fsr3GenerateReactivePass? _generateReactivePipeline;
    bool lowQuality;
    readonly Fsr3Resources _resources = new();
    ComputeBuffer? _fsr3ConstantsBuffer, _spdConstantsBuffer, _rcasConstantsBuffer, _generateReactiveConstantsBuffer, _tcrAutogenerateConstantsBuffer;
    /// <summary>
    /// Arrays of one, because SetBufferData takes an array while the ref properties below let
    /// single fields be set in place.
    /// </summary>
    readonly Fsr3.Fsr3Constants[] _fsr3ConstantsArray = new Fsr3.Fsr3Constants[1];
    readonly Fsr3.SpdConstants[] _spdConstantsArray = new Fsr3.SpdConstants[1];
    readonly Fsr3.RcasConstants[] _rcasConstantsArray = new Fsr3.RcasConstants[1];
    readonly Fsr3.GenerateReactiveConstants[] _generateReactiveConstantsArray = new Fsr3.GenerateReactiveConstants[1];
    readonly Fsr3.GenerateReactiveConstants2[] _tcrAutogenerateConstantsArray = new Fsr3.GenerateReactiveConstants2[1];
    /// <summary>
    /// Set by Create and taken back by the first Dispatch, which treats that frame as a reset.
    /// </summary>
    bool _firstExecution;
    /// <summary>
    /// Runs from 0 to 15; only its parity chooses between the textures of a pair.
    /// </summary>
    int _resourceFrameIndex;

    /// <summary>
    /// Returns a reference into the array. Copy it to a plain local and changes to that never reach
    /// the upload.
    /// </summary>
    internal ref Fsr3.Fsr3Constants Constants => ref _fsr3ConstantsArray[0];
    internal ref Fsr3.SpdConstants SpdConsts => ref _spdConstantsArray[0];
    internal ref Fsr3.RcasConstants RcasConsts => ref _rcasConstantsArray[0];
    ref Fsr3.GenerateReactiveConstants GenReactiveConsts => ref _generateReactiveConstantsArray[0];
    ref Fsr3.GenerateReactiveConstants2 TcrAutoGenConsts => ref _tcrAutogenerateConstantsArray[0];
    internal Fsr3Resources Resources => _resources;

    /// <summary>
    /// The buffers are made before the passes, which receive them in their constructors. Call
    /// Destroy before calling this again, as the fields are simply overwritten.
    /// </summary>
    public void Create(in Fsr3.ContextDescription contextDescription)
    {
        _contextDescription = contextDescription;
        _commandBuffer = new CommandList { Name = "FSR3" };
        _fsr3ConstantsBuffer = BufferFor<Fsr3.Fsr3Constants>();
        _spdConstantsBuffer = BufferFor<Fsr3.SpdConstants>();
        _rcasConstantsBuffer = BufferFor<Fsr3.RcasConstants>();
        _generateReactiveConstantsBuffer = BufferFor<Fsr3.GenerateReactiveConstants>();
        _tcrAutogenerateConstantsBuffer = BufferFor<Fsr3.GenerateReactiveConstants2>();
        (_firstExecution, _resourceFrameIndex, lowQuality) = (true, 0, contextDescription.LowQuality);
        Constants.displaySize = contextDescription.DisplaySize;
        if (lowQuality)
            _resources.CreateLow(contextDescription);
        else
            _resources.Create(contextDescription);
        CreatePipelines();

        // One element of exactly the struct's size, so the layout of T must match the constant
        // block in the shader.
        static ComputeBuffer BufferFor<T>() => new(1, Unsafe.SizeOf<T>(), BufferKind.Constant);
    }

    /// <summary>
    /// The pass for automatic masks is missing here on purpose: Dispatch makes it when the option
    /// is first used.
    /// </summary>
    void CreatePipelines()
    {
        ref readonly var description = ref _contextDescription;
        _computeLuminancePyramidPipeline = new Fsr3ComputeLuminancePyramidPass(description, _resources, _fsr3ConstantsBuffer!, _spdConstantsBuffer!);
        _reconstructPreviousDepthPipeline = new Fsr3ReconstructPreviousDepthPass(description, _resources, _fsr3ConstantsBuffer!);
        _depthClipPipeline = new Fsr3DepthClipPass(description, _resources, _fsr3ConstantsBuffer!);
        _lockPipeline = new Fsr3LockPass(description, _resources, _fsr3ConstantsBuffer!);
        _accumulatePipeline = new Fsr3AccumulatePass(description, _resources, _fsr3ConstantsBuffer!);
        _rcasPipeline = new Fsr3RcasPass(description, _resources, _fsr3ConstantsBuffer!, _rcasConstantsBuffer!);
        _generateReactivePipeline = new Fsr3GenerateReactivePass(description, _resources, _generateReactiveConstantsBuffer!);
    }

    public void GenerateReactiveMask(Fsr3.GenerateReactiveDescription generateReactiveDescription)
    {
        _commandBuffer!.Clear();
        GenerateReactiveMask(generateReactiveDescription, _commandBuffer);
        Graphics.Execute(_commandBuffer);
    }

    /// <summary>
    /// Only records, so the mask exists once the caller has run the list. The groups cover the
    /// render size, not the display size.
    /// </summary>
    public void GenerateReactiveMask(Fsr3.GenerateReactiveDescription generateReactiveDescription, CommandList commandList)
    {
        ArgumentNullException.ThrowIfNull(generateReactiveDescription);
        ArgumentNullException.ThrowIfNull(commandList);
        var g = generateReactiveDescription;
        GenReactiveConsts = new() { scale = g.Scale, threshold = g.CutoffThreshold, binaryValue = g.BinaryValue, flags = (uint)g.Flags };
        commandList.SetBufferData<Fsr3.GenerateReactiveConstants>(_generateReactiveConstantsBuffer!, _generateReactiveConstantsArray);
        var (x, y) = GroupsOf(g.RenderSize);
        _generateReactivePipeline!.ScheduleDispatch(commandList, g, x, y);
    }

    /// <summary>
    /// Goes from users to what they use: passes first, then textures, then the buffers that the
    /// passes were given.
    /// </summary>
    public void Destroy()
    {
        Drop(ref _tcrAutogeneratePipeline);
        Drop(ref _generateReactivePipeline);
        Drop(ref _computeLuminancePyramidPipeline);
        Drop(ref _rcasPipeline);
        Drop(ref _accumulatePipeline);
        Drop(ref _lockPipeline);
        Drop(ref _reconstructPreviousDepthPipeline);
        Drop(ref _depthClipPipeline);
        _resources.Destroy();
        Drop(ref _tcrAutogenerateConstantsBuffer);
        Drop(ref _generateReactiveConstantsBuffer);
        Drop(ref _rcasConstantsBuffer);
        Drop(ref _spdConstantsBuffer);
        Drop(ref _fsr3ConstantsBuffer);
        Drop(ref _commandBuffer);

        // Works on the field itself, so that it ends up null and a second call passes over it.
        static void Drop<T>(ref T? part) where T : class, IDisposable
        {
            part?.Dispose();
            part = null;
        }
    }

    /// <summary>
    /// Rounds up, so that a partly filled group still runs: 1080 pixels make 1087 / 8 = 135 groups,
    /// 1081 make 136. A size of 0 still gives 1.
    /// </summary>
    static (int X, int Y) GroupsOf(Vector2Int size, int side = Group) => (Math.Max((size.X + side - 1) / side, 1), Math.Max((size.Y + side - 1) / side, 1));
}
