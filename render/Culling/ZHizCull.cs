using System.Runtime.InteropServices;
using DAraz.Interface;

namespace Halvor.Rendering;

/// <summary>
/// Tells which of many boxes lie behind what was drawn. The device compares them with the <see cref="ZHizMap"/>; its answer
/// comes a frame or more later, and only then the next question is asked.
/// </summary>
public sealed class ZHizCull : ZSingleton<ZHizCull>, ILifecycle
{
    public const int MAX_CULL_INPUT_COUNT = 65536, DISPATCH_THREAD_COUNT = 64;
    public const uint Hidden = 1, Shadowless = 2;
    /// <summary>What is so near to the player is never hidden, squared.</summary>
    public const float SAFE_DISTANCE_SQR = 64;

    /// <summary>The last word of the answer tells which boxes it is about.</summary>
    const int VersionPlace = MAX_CULL_INPUT_COUNT - 1, MostBoxes = MAX_CULL_INPUT_COUNT - DISPATCH_THREAD_COUNT;

    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Box(Vector3 Min, Vector3 Max);

    static readonly int safeSphere = Shader.PropertyId("_HizSafeSphere"), cullInput = Shader.PropertyId("_CullInput"), cullResult = Shader.PropertyId("_CullResult"), cullCount = Shader.PropertyId("_CullCount");

    readonly Action<ReadbackRequest> readHizCullBack_;
    ComputeShader? cs_;
    ComputeBuffer? cbInput_, cbOutput_;
    /// <summary>A question is under way, and the last one was about shadows too.</summary>
    bool isCulling_, isCullingShadow_;
    int inputCount_;
    uint inputTokenSerial_;
    Vector4 safeSphere_;

    public ZHizCull() => readHizCullBack_ = OnRead;

    public float HizDepthBias { get; set; }
    /// <summary>Nothing is asked, and nothing counts as hidden.</summary>
    public bool SkipDispatch
    {
        get;
        set
        {
            field = value;
            ResetCulling();
        }
    }

    /// <summary>A question is under way.</summary>
    public bool IsCulling => isCulling_;
    public uint InputTokenSerial => inputTokenSerial_;

    /// <summary>Gets a word for each box, in their order: <see cref="Hidden"/>, and <see cref="Shadowless"/> for what throws no shadow that one sees. Valid during the call.</summary>
    public event Action<ReadOnlySpan<uint>>? OnCullingResult;
    /// <summary>Answers will not be renewed for a while: nothing counts as hidden any more.</summary>
    public event Action? OnCullUpdate;
    /// <summary>The same for shadows.</summary>
    public event Action? OnCullShadowUpdate;

    public void Init()
    {
        cbInput_ = new(MAX_CULL_INPUT_COUNT, Marshal.SizeOf<Box>());
        cbOutput_ = new(MAX_CULL_INPUT_COUNT, sizeof(uint));
    }

    public void UnInit()
    {
        cs_ = null;
        inputCount_ = 0;
        cbInput_?.Dispose();
        cbOutput_?.Dispose();
        cbInput_ = cbOutput_ = null;
    }

    public void SetComputeShader(ComputeShader cs) => cs_ = cs;

    /// <summary>Answers about other boxes that are still to come count no more.</summary>
    public void SetCullInput(ReadOnlySpan<Bounds> cullBounds)
    {
        if (cbInput_ is null || cullBounds.IsEmpty)
            return;
        if (cullBounds.Length > MostBoxes)
            ZDebug.LogError("SetCullInput TotalCount={0}, MaxCount={1}", cullBounds.Length, MostBoxes);
        inputCount_ = Math.Min(cullBounds.Length, MostBoxes);
        var boxes = new Box[inputCount_];
        for (var i = 0; i < boxes.Length; i++)
            boxes[i] = new(cullBounds[i].Min, cullBounds[i].Max);
        cbInput_.SetData<Box>(boxes);
        IncreaseTokenSerial();
        cbOutput_!.SetData([inputTokenSerial_], VersionPlace);
        isCulling_ = false;
    }

    public void IncreaseTokenSerial() => inputTokenSerial_++;

    public void SetPlayerPosition(Vector3 pos) => safeSphere_ = new(pos.X, pos.Y, pos.Z, SAFE_DISTANCE_SQR);

    /// <summary>Asks anew, unless an answer is still to come or there is nothing to compare with.</summary>
    public bool Update(CommandList cmd)
    {
        if (SkipDispatch || isCulling_ || inputCount_ < 1 || cs_ is not { } cs || ZHizMap.Instance is not { HizMap: not null } map)
            return false;
        Compare(cmd, cs, map, 0, HizDepthBias, HizMapType.FarDepth);
        if (ZHizShadowMaskPass.Instance is { HasMask: true })
            UpdateShadowCasterCull(cmd, cs, map);
        cmd.RequestReadback(cbOutput_!, readHizCullBack_);
        return isCulling_ = true;
    }

    /// <summary>Also asks whose shadows can be seen.</summary>
    void UpdateShadowCasterCull(CommandList cmd, ComputeShader cs, ZHizMap map)
    {
        Compare(cmd, cs, map, 1, 0, HizMapType.ShadowMask);
        isCullingShadow_ = true;
    }

    void Compare(CommandList cmd, ComputeShader cs, ZHizMap map, int kernel, float depthBias, HizMapType type)
    {
        map.Bind(cmd, cs, kernel, depthBias, type);
        cmd.SetComputeVector(cs, safeSphere, safeSphere_);
        cmd.SetComputeInt(cs, cullCount, inputCount_);
        cmd.SetComputeBuffer(cs, kernel, cullInput, cbInput_!);
        cmd.SetComputeBuffer(cs, kernel, cullResult, cbOutput_!);
        cmd.Dispatch(cs, kernel, (inputCount_ + DISPATCH_THREAD_COUNT - 1) / DISPATCH_THREAD_COUNT, 1, 1);
    }

    void OnRead(ReadbackRequest request)
    {
        if (!isCulling_)
            return;
        isCulling_ = false;
        var words = request.GetData<uint>();
        if (!words.IsEmpty && words[VersionPlace] == inputTokenSerial_)
            OnCullingResult?.Invoke(words[..inputCount_]);
    }

    public void ResetCulling()
    {
        isCulling_ = false;
        OnCullUpdate?.Invoke();
        ResetShadowCulling();
    }

    /// <summary>The mask has ended: whoever threw no shadow that one saw may stand before other things by now.</summary>
    public void ResetShadowCulling()
    {
        if (!isCullingShadow_)
            return;
        isCulling_ = isCullingShadow_ = false;
        OnCullShadowUpdate?.Invoke();
    }
}
