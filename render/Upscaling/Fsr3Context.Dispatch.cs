/*
 * Records one frame of upscaling into a command list, once Create has run. Dispatch checks its
 * arguments, has FillInputs replace missing inputs, takes the temporary textures, lets Record
 * write the constants and schedule the passes, and gives the textures back. Pairs of textures
 * carry the past from frame to frame: the parity of _resourceFrameIndex picks the one to write,
 * and Record moves the index on as its last step. Inputs are filled in on the caller's own
 * description, which therefore comes back changed.
 */
namespace FidelityFX;

public sealed partial class Fsr3Context
{
    const float UnknownLuminance = 1e8f;

    /// <summary>Takes a frame into the large picture at once.</summary>
    public void Dispatch(Fsr3.DispatchDescription dispatchDescription)
    {
        // The same list serves every call, so without this it would run the last call's commands
        // again.
        _commandBuffer!.Clear();
        Dispatch(dispatchDescription, _commandBuffer);
        Graphics.Execute(_commandBuffer);
    }

    /// <summary>Takes a frame into the large picture when the list runs.</summary>
    public void Dispatch(Fsr3.DispatchDescription dispatchDescription, CommandList commandList)
    {
        ArgumentNullException.ThrowIfNull(dispatchDescription);
        ArgumentNullException.ThrowIfNull(commandList);
        var (d, cmd) = (dispatchDescription, commandList);
        if (_contextDescription.Flags.HasFlag(Fsr3.InitializationFlags.EnableDebugChecking))
            DebugCheckDispatch(d);
        // Both lock textures are cleared here, since a reset clears only the one about to be read.
        if (_firstExecution)
            foreach (var status in _resources.LockStatus)
                Clear(cmd, status!, default);
        // Index 5 gives now = 1 and before = 0. The first frame counts as a reset, for it has no
        // past to read.
        var (now, before, reset) = (_resourceFrameIndex % 2, 1 - _resourceFrameIndex % 2, d.Reset || _firstExecution);
        _firstExecution = false;
        FillInputs(d, cmd, before, reset);

        if (lowQuality)
            Fsr3Resources.CreateLowQualityAliasableResources(cmd, _contextDescription, d);
        else
            Fsr3Resources.CreateAliasableResources(cmd, _contextDescription, d);
        // The release is recorded even when a pass throws, so the list does not keep the temporary
        // textures.
        try
        {
            Record(d, cmd, now, reset);
        }
        finally
        {
            Fsr3Resources.DestroyAliasableResources(cmd);
        }
    }

    void Record(Fsr3.DispatchDescription d, CommandList cmd, int now, bool reset)
    {
        SetupConstants(d, reset);
        // The size is read back from the constants, so SetupConstants has to come first.
        var (innerX, innerY) = GroupsOf(Constants.renderSize);
        var (outerX, outerY) = GroupsOf(_contextDescription.DisplaySize);
        if (reset)
            ClearHistory(cmd, 1 - now);
        var (tilesX, tilesY) = SetupSpdConstants(d);
        cmd.SetBufferData<Fsr3.Fsr3Constants>(_fsr3ConstantsBuffer!, _fsr3ConstantsArray);
        cmd.SetBufferData<Fsr3.SpdConstants>(_spdConstantsBuffer!, _spdConstantsArray);

        if (d.EnableAutoReactive)
        {
            GenerateTransparencyCompositionReactive(d, cmd, now);
            (d.Reactive, d.TransparencyAndComposition) = (_resources.AutoReactive, _resources.AutoComposition);
        }
        // When this is skipped, the luminance mips and the exposure keep their earlier content,
        // which the accumulate pass still binds.
        if (!d.closeLuminance)
            _computeLuminancePyramidPipeline!.ScheduleDispatch(cmd, d, now, tilesX, tilesY);
        _reconstructPreviousDepthPipeline!.ScheduleDispatch(cmd, d, now, innerX, innerY);
        // The order counts: this pass reads the dilated depth and motion vectors of the same
        // frame, and the accumulate pass reads the reactive masks and the prepared colour, so both
        // must follow whatever fills these.
        _depthClipPipeline!.ScheduleDispatch(cmd, d, now, innerX, innerY);
        _lockPipeline!.ScheduleDispatch(cmd, d, now, innerX, innerY);
        _accumulatePipeline!.ScheduleDispatch(cmd, d, now, outerX, outerY);
        if (d.EnableSharpening)
        {
            // Sharpness 0.5 gives 0.5 * 20 = 10, the entry made from 2^(10 / 10 - 2) = 0.5. The
            // clamp keeps the index within 0 to 20.
            RcasConsts = RcasConfigs[(int)MathF.Round(Math.Clamp(d.Sharpness, 0, 1) * (RcasConfigs.Length - 1))];
            cmd.SetBufferData<Fsr3.RcasConstants>(_rcasConstantsBuffer!, _rcasConstantsArray);
            (outerX, outerY) = GroupsOf(_contextDescription.DisplaySize, SharpenGroup);
            _rcasPipeline!.ScheduleDispatch(cmd, d, now, outerX, outerY);
        }
        // Moved on only after the last pass, as all of them must agree on which half of a pair is
        // new.
        _resourceFrameIndex = (_resourceFrameIndex + 1) % MaxQueuedFrames;
    }

    /// <summary>What the caller has left out.</summary>
    void FillInputs(Fsr3.DispatchDescription d, CommandList cmd, int before, bool reset)
    {
        // The flag wins over an exposure that the caller has set.
        if (_contextDescription.Flags.HasFlag(Fsr3.InitializationFlags.EnableAutoExposure))
            d.Exposure = _resources.AutoExposure;
        else if (d.Exposure == RenderTargetId.None)
            d.Exposure = _resources.DefaultExposure;

        if (d.EnableAutoReactive)
        {
            // Null means that the option was off until now, so the textures are made on first use
            // and their past has to be filled as after a reset.
            if (_resources.AutoReactive is null)
            {
                if (lowQuality)
                    _resources.CreateTcrAutogenLowResources(_contextDescription);
                else
                    _resources.CreateTcrAutogenResources(_contextDescription);
                reset = true;
            }
            // There are no colours to go on from: these are as good as any.
            if (reset)
            {
                cmd.Blit(d.ColorOpaqueOnly != RenderTargetId.None ? d.ColorOpaqueOnly : new(Fsr3ShaderIDs.SrvOpaqueOnly), _resources.PrevPreAlpha[before]);
                cmd.Blit(d.Color, _resources.PrevPostAlpha[before]);
            }
        }
        else if (_resources.AutoReactive is not null)
            _resources.DestroyTcrAutogenResources();

        // With automatic masks these defaults do not last: Record puts the generated ones in their
        // place.
        if (d.Reactive == RenderTargetId.None)
            d.Reactive = _resources.DefaultReactive;
        if (d.TransparencyAndComposition == RenderTargetId.None)
            d.TransparencyAndComposition = _resources.DefaultReactive;
    }

    void ClearHistory(CommandList cmd, int before)
    {
        Clear(cmd, _resources.LockStatus[before]!, default);
        Clear(cmd, _resources.InternalUpscaled[before]!, default);
        for (var mip = 0; mip < _resources.SceneLuminance!.MipCount; mip++)
            Clear(cmd, new(_resources.SceneLuminance, mip), default);
        // The luminance pass reads this texel as well as writing it, so an old value would carry
        // the former scene's brightness across the reset.
        Clear(cmd, _resources.AutoExposure!, new Color(0, UnknownLuminance, 0, 0));
        Clear(cmd, _resources.SpdAtomicCounter!, default);
    }

    static void Clear(CommandList cmd, RenderTargetId texture, Color color)
    {
        cmd.SetRenderTarget(texture, RenderTargetId.None);
        cmd.Clear(ClearFlag.Color, color);
    }

    void GenerateTransparencyCompositionReactive(Fsr3.DispatchDescription d, CommandList cmd, int now)
    {
        // Made on first use and kept until Destroy, even if the option goes off and its textures
        // are destroyed meanwhile.
        _tcrAutogeneratePipeline ??= new Fsr3TcrAutogeneratePass(_contextDescription, _resources, _fsr3ConstantsBuffer!, _tcrAutogenerateConstantsBuffer!);
        TcrAutoGenConsts = new() { autoTcThreshold = d.AutoTcThreshold, autoTcScale = d.AutoTcScale, autoReactiveScale = d.AutoReactiveScale, autoReactiveMax = d.AutoReactiveMax };
        cmd.SetBufferData<Fsr3.GenerateReactiveConstants2>(_tcrAutogenerateConstantsBuffer!, _tcrAutogenerateConstantsArray);
        var (x, y) = GroupsOf(d.RenderSize);
        _tcrAutogeneratePipeline.ScheduleDispatch(cmd, d, now, x, y);
    }
}
