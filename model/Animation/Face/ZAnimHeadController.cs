/*
 * Plays a face through an AnimPlayer with 16 layers: base, brows and eyes at the bottom, one for
 * each region from 3, and additive sliders from 8. SetTransitions has to bring a template before
 * the open eyes, the sliders and PlayBase can show anything. A region's clip comes from
 * stateCache_ or is loaded first, and Show then stands it at its end. Since faces are still poses,
 * StartPauseGraph lets the graph run for a while and then pauses it, so it has to be called again
 * for a later change to be seen.
 */
using DAraz;
using DAraz.Timer;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>
/// Moves a face, in layers: how it is by itself, expressions for its regions over that, and sliders and looks on top. Clips of faces
/// are poses; what counts is their last frame.
/// </summary>
public sealed class ZAnimHeadController : VeltBehaviour, IAnimHeadController
{
    const int FaceBase = 0, BrowBase = 1, EyeBase = 2, MANUAL_LAYER_OFFSET = 3, ADJ_LAYER_OFFSET = 8, DFM_LAYER_OFFSET = 14, MAX_LAYER_COUNT = 16;
    const int Regions = (int)EAnimHeadLayerBase.Count;
    const ulong PauseDelay = 500;
    /// <summary>
    /// The least weight that an expression is given, so a weight of 0 becomes 0.001.
    /// </summary>
    const float LeastWeight = 0.001f;

    [SerializeField] BodyMask? baseMask_ = null, faceMask_ = null, eyebrowMask_ = null, eyeMask_ = null, mouthMask_ = null, noseMask_ = null;

    /// <summary>
    /// The last value of each slider, sent again when a dictionary has none for it.
    /// </summary>
    readonly Vector2[] adjParams_ = new Vector2[(int)EAnimHeadLayerAdj.Count], dfmParams_ = new Vector2[(int)EAnimHeadLayerDfm.Count];
    readonly string[] curManualClips_ = new string[Regions];

    /// <summary>What each region was told last, and whether that stays.</summary>
    readonly (string? Clip, bool Stays)[] told = new (string?, bool)[Regions];
    /// <summary>
    /// One for each region, and a last one for the open eyes, so that expressions and open eyes do
    /// not cancel each other's loads.
    /// </summary>
    readonly AnimLayerPlay[] loads = new AnimLayerPlay[Regions + 1];

    /// <summary>An expression may show the same clip on a layer of its own.</summary>
    readonly ClipPlayState eyes = new();
    AnimPlayer player = null!;
    ZAnimStateCache stateCache_ = null!;
    ZAnimHeadTemplate? template_;
    Action onManualStateEnd_ = null!;
    ZTimerCallback0 pauseGraphAction_ = null!;
    ulong pauseGraphTimerToken_;
    /// <summary>
    /// What StartPauseGraph was told last; ShowLate repeats it when a clip arrives after the graph
    /// may have stopped.
    /// </summary>
    bool autoPause;
    float speed_ = 1;

    public AnimPlayer AnimPlayer => player;

    public Action? PlayManualClipEnd { get; set; }

    public float Speed { get => speed_; set => player.Speed = speed_ = value; }

    public AnimatorCullingMode CullingMode { get => player.Animator.CullingMode; set => player.Animator.CullingMode = value; }

    protected override void Awake()
    {
        player = GetComponent<AnimPlayer>() ?? Scenode.AddComponent<AnimPlayer>();
        player.LayerCapacity = MAX_LAYER_COUNT;
        (onManualStateEnd_, pauseGraphAction_) = (OnManualStateEnd, () => player.IsPaused = true);
        stateCache_ = new(player.Graph.Root);
        for (var i = 0; i < loads.Length; i++)
            loads[i] = new(EAnimLayer.BaseLayer);
        // Indexed by layer: 0 to 2 for base, brows and eyes, 3 to 7 for the regions, 8 to 13 and
        // 14 to 15 for the sliders. A layer is found as offset plus enum value, so a change to one
        // of those enums has to be followed here.
        ReadOnlySpan<BodyMask?> masks =
        [
            baseMask_, eyebrowMask_, eyeMask_, faceMask_, eyebrowMask_, eyeMask_, mouthMask_, noseMask_,
            faceMask_, eyeMask_, eyeMask_, eyeMask_, noseMask_, eyeMask_, eyebrowMask_, eyeMask_,
        ];
        // From layer 8 on the layers are additive, so a slider adds to the expression below it
        // instead of replacing it.
        for (var i = 0; i < MAX_LAYER_COUNT; i++)
            (player[i].Mask, player[i].IsAdditive) = (masks[i], i >= ADJ_LAYER_OFFSET);
    }

    protected override void OnEnable() => player.Enabled = true;

    /// <summary>Faces are pooled, too.</summary>
    protected override void OnDisable()
    {
        // A timer left running would pause the player again after it has been made ready for its
        // next use below.
        ZTimer.GloabalTimer.Cancel(ref pauseGraphTimerToken_);
        foreach (var load in loads)
            load.Reset();
        Array.Clear(adjParams_);
        Array.Clear(dfmParams_);
        Array.Clear(curManualClips_);
        Array.Clear(told);
        (template_, PlayManualClipEnd) = (null, null);
        player.Stop();
        // The clip of the open eyes is kept outside stateCache_, so clearing the cache does not
        // cover it. It is given back after the player has stopped showing it.
        ShowEyes(null);
        stateCache_.Clear();
        player.IsPaused = false;
        player.Enabled = false;
    }

    public void StartPauseGraph(bool autoPause)
    {
        this.autoPause = autoPause;
        // Each call begins the delay anew: with calls 300 apart and a delay of 500, the graph runs
        // on until 500 after the last one. With autoPause false no timer is set, and the graph
        // keeps running.
        ZTimer.GloabalTimer.Cancel(ref pauseGraphTimerToken_);
        if (autoPause)
            pauseGraphTimerToken_ = ZTimer.GloabalTimer.Schedule(pauseGraphAction_, PauseDelay);
        player.IsPaused = false;
    }

    public void Rebind() => player.Animator.Rebind();

    public void SetTransitions(ZAnimHeadTemplate template, bool playCurrent)
    {
        // The template that is already there is played again only on demand; another one is put up
        // even without playCurrent.
        if (!Enabled || ReferenceEquals(template, template_) && !playCurrent)
            return;
        if (!ReferenceEquals(template, template_))
            // Sliders of another face have poses of their own.
            for (var i = ADJ_LAYER_OFFSET; i < MAX_LAYER_COUNT; i++)
                player[i].Stop();
        template_ = template;
        PlayPose(FaceBase, template.BaseTransition);
        PlayPose(BrowBase, template.BrowBaseTransition);
    }

    public void SetEyeTransitions(string? clip, bool playCurrent)
    {
        // Needs the base pose of a template, so SetTransitions has to come first, as it does in
        // AnimHeadCompBase.
        if (Enabled && playCurrent && template_?.BaseTransition != null && !string.IsNullOrEmpty(clip))
            LoadEyes(clip).Forget();
    }

    async VeltTask LoadEyes(string name)
    {
        try
        {
            // If no clip comes back, the eyes that are shown stay.
            if (await loads[Regions].Load(name) is not { } clip)
                return;
            ShowEyes(clip);
            ShowLate();
        }
        catch (ZCancelException)
        {
        }
    }

    void ShowEyes(AnimationClip? clip)
    {
        // The clip in eyes is held by this class, so the former one is given back whenever another
        // takes its place. Null gives it back without posing anything new.
        ZAnimClipManager.Instance.ReleaseClip(eyes.Clip);
        eyes.Clip = clip;
        if (clip is not null)
            Pose(EyeBase, eyes, 0);
    }

    public void PlayBase(float fadeDuration)
    {
        // Without a base pose there is nothing to fall back to, so the expressions are left as
        // they are.
        if (!Enabled || template_?.BaseTransition == null)
            return;
        Array.Clear(curManualClips_);
        // Forgets the names as well, so that HoldManualClip does not take its clip for one that is
        // still shown.
        Array.Clear(told);
        for (var region = 0; region < Regions; region++)
            if (player[MANUAL_LAYER_OFFSET + region].Current != null)
                player[MANUAL_LAYER_OFFSET + region].StartFade(0, fadeDuration);
    }

    public void PlayManualClips(IReadOnlyList<string>? clips, IReadOnlyList<float>? weights, float fadeDuration, float lastInterval, bool stayLastFrame)
    {
        if (!Enabled || clips is not { Count: > 0 })
            return;
        for (var region = 0; region < Regions; region++)
        {
            // With 2 clips, the regions from 2 on get an empty name and are ended. The names are
            // kept for later calls that give none.
            curManualClips_[region] = region < clips.Count ? clips[region] ?? "" : "";
            PlayRegion(curManualClips_[region], region, weights != null && region < weights.Count ? weights[region] : 1, fadeDuration, lastInterval, stayLastFrame);
        }
    }

    public void PlayManualClip(string? clip, int region, float weight, float fadeDuration, float lastInterval, bool stayLastFrame)
    {
        if (Enabled && (uint)region < Regions)
            PlayRegion(string.IsNullOrEmpty(clip) ? curManualClips_[region] : clip, region, weight, fadeDuration, lastInterval, stayLastFrame);
    }

    /// <summary>Shows an expression for as long as this is called. What takes the region for a moment, as a blink does, is seen to its end.</summary>
    public void HoldManualClip(string clip, int region, float weight)
    {
        if (!Enabled || (uint)region >= Regions || IsPassing(region))
            return;
        // Empty asks for the region's clip from the last PlayManualClips. If there is none, the
        // name stays empty and PlayRegion ends the region.
        if (clip == "")
            clip = curManualClips_[region] ?? "";
        // The same clip again changes just the weight, so calls in quick succession do not begin
        // the pose or its load anew.
        if (clip == told[region].Clip)
            SetManualWeight(region, weight);
        else
            PlayRegion(clip, region, weight, 0, -1, true);
    }

    /// <summary>How strong the expression of a region is from now on.</summary>
    public void SetManualWeight(int region, float weight)
    {
        if (Enabled && (uint)region < Regions && player[MANUAL_LAYER_OFFSET + region].Current is { IsActive: true } state)
            state.Weight = Math.Max(weight, LeastWeight);
    }

    public void PlayAdj(IReadOnlyDictionary<EAnimHeadLayerAdj, Vector2>? values)
    {
        for (var layer = EAnimHeadLayerAdj.AdjFaceLayer; layer < EAnimHeadLayerAdj.Count; layer++)
            PlayAdj(layer, values != null && values.TryGetValue(layer, out var value) ? value : adjParams_[(int)layer]);
    }

    public void PlayDfm(IReadOnlyDictionary<EAnimHeadLayerDfm, Vector2>? values)
    {
        for (var layer = EAnimHeadLayerDfm.DfmEyeBrowLayer; layer < EAnimHeadLayerDfm.Count; layer++)
            PlayDfm(layer, values != null && values.TryGetValue(layer, out var value) ? value : dfmParams_[(int)layer]);
    }

    public void PlayAdj(EAnimHeadLayerAdj layer, Vector2 value) => Slide(ADJ_LAYER_OFFSET, (int)layer, value, adjParams_, template_?.AdjTransitions);

    public void PlayDfm(EAnimHeadLayerDfm layer, Vector2 value) => Slide(DFM_LAYER_OFFSET, (int)layer, value, dfmParams_, template_?.DfmTransitions);

    void Slide(int firstLayer, int slider, Vector2 value, Vector2[] values, PlaneMixTransition?[]? transitions)
    {
        if (!Enabled || (uint)slider >= (uint)values.Length)
            return;
        if (!float.IsFinite(value.X) || !float.IsFinite(value.Y))
        {
            ZDebug.LogError("state's param error ({0},{1})", value.X, value.Y);
            return;
        }
        // Stored before the template is looked at, so the value is remembered even if there is no
        // pose for it yet.
        values[slider] = value;
        if (transitions == null || slider >= transitions.Length || transitions[slider] is not { Animations.Length: > 0 } transition || stateCache_.GetOrCreateTransitionState(transition) is not PlaneMixState mix)
            return;
        // Set before Pose, so that a mix which is just beginning does not show its former value. A
        // mix that is already on the layer needs nothing more than this.
        mix.Parameter = value;
        if (!ReferenceEquals(player[firstLayer + slider].Current, mix))
            Pose(firstLayer + slider, mix, 0);
    }

    /// <summary>
    /// A region is passing while its clip is loading or its state has an end to wait for, provided
    /// that it was not told to stay.
    /// </summary>
    bool IsPassing(int region) => !told[region].Stays && (loads[region].IsWaiting || player[MANUAL_LAYER_OFFSET + region].Current?.OnEnd != null);

    void PlayRegion(string? clip, int region, float weight, float fade, float lastInterval, bool stayLastFrame)
    {
        // Noted when the clip is asked for, not when it is shown, so HoldManualClip and IsPassing
        // are right during a load too.
        told[region] = (clip ?? "", stayLastFrame);
        if (string.IsNullOrEmpty(clip))
            EndRegion(region, fade);
        else if (stateCache_.TryGetClipState(clip, out var known))
        {
            // An earlier load for this region could otherwise finish later and cover this clip.
            loads[region].CancelLoad();
            Show(known, region, weight, fade, lastInterval, stayLastFrame);
        }
        else
            LoadRegion(clip, region, weight, fade, lastInterval, stayLastFrame).Forget();
    }

    /// <summary>Shows the clip when it has been loaded and nothing else was asked for.</summary>
    async VeltTask LoadRegion(string clip, int region, float weight, float fade, float lastInterval, bool stayLastFrame)
    {
        AnimationClip? loaded;
        try
        {
            loaded = await loads[region].Load(clip);
        }
        catch (ZCancelException)
        {
            // Another request took over the region, or it was ended, so there is nothing to show
            // and no clip to give back.
            return;
        }
        if (stateCache_.GetOrCreateClipState(clip, loaded) is { } state)
            Show(state, region, weight, fade, lastInterval, stayLastFrame);
        // Gives back what Load returned, after the cache has had the chance to make its state from
        // it.
        ZAnimClipManager.Instance.ReleaseClip(loaded);
        ShowLate();
    }

    /// <summary>The face may have come to rest while the clip was loaded.</summary>
    void ShowLate() => StartPauseGraph(autoPause);

    void Show(PlayState state, int region, float weight, float fade, float lastInterval, bool stayLastFrame)
    {
        var layer = player[MANUAL_LAYER_OFFSET + region];
        // One that is on its way out, or has ended, has to be begun anew to be seen.
        if (fade <= 0 || !ReferenceEquals(layer.Current, state) || !state.IsActive || layer.Weight < layer.TargetWeight)
        {
            // What fades out ends nothing any more.
            layer.Current?.OnEnd = null;
            layer.Play(state, fade);
        }
        // Set after the former state's OnEnd has been cleared, because the former state may be
        // this same one.
        state.OnEnd = stayLastFrame ? null : onManualStateEnd_;
        // Counted in lengths of the clip: with 0.5 seconds and a lastInterval of 2 the end is 2 /
        // 0.5 + 1 = 5, reached 2 seconds after the start at 1 if the speed is 1. Without an
        // interval the end is 1, where the next line puts the state.
        state.NormalizedEndTime = lastInterval >= 0 ? lastInterval / state.Length + 1 : 1;
        state.NormalizedTime = 1;
        // With a fade the weight is left to the fade; the given one is set here when there is
        // none.
        if (fade <= 0)
            state.Weight = Math.Max(weight, LeastWeight);
    }

    void EndRegion(int region, float fade)
    {
        // Stops a clip that is still loading from appearing after the region has been ended.
        loads[region].CancelLoad();
        var layer = player[MANUAL_LAYER_OFFSET + region];
        if (layer.Current is { IsPlaying: true } state && !Mathf.Approximately(fade, 0))
        {
            // A state on its way out must not report its end, since that would end the expressions
            // of the other regions as well.
            state.OnEnd = null;
            layer.StartFade(0, fade);
        }
        else
            layer.Stop();
    }

    void OnManualStateEnd()
    {
        // The regions share this callback, and the first to end speaks for the whole face.
        // Clearing OnEnd everywhere before the call keeps the others from reporting again;
        // AnimHeadCompBase answers with PlayDefault, which can fade out all regions.
        for (var region = 0; region < Regions; region++)
            if (player[MANUAL_LAYER_OFFSET + region].Current is { } state)
                state.OnEnd = null;
        PlayManualClipEnd?.Invoke();
    }

    void PlayPose(int layer, ClipTransition? transition)
    {
        // A template without a clip for this pose leaves the layer as it was.
        if (transition?.Clip != null && stateCache_.GetOrCreateTransitionState(transition) is { } state)
            Pose(layer, state, 0);
    }

    void Pose(int layer, PlayState state, float fade)
    {
        player[layer].Play(state, fade);
        // Comes after Play, so the state stands at its last frame wherever Play let it begin.
        state.NormalizedTime = 1;
    }
}
