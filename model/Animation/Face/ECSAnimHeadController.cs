/*
 * Plays a face through ECSModelResourceManager on the body that ecsUID_ names. Instances are
 * pooled: Rent ties one to a body and registers its event callback, OnRecycle undoes both and
 * clears all that was played, and an ecsUID_ of 0 means switched off. Clips for the regions and
 * the open eyes are loaded first, each slot under its own LoadTurns, so that a newer request makes
 * an older one void. Base poses and sliders are states of the attached template and are played at
 * once.
 */
using DAraz;
using DAraz.Pool;
using Orvex.ZAnim;
using VeltEngine;
using static Orvex.ZGame.AnimatorControllerEventComponent;

namespace Orvex.ZGame;

/// <summary>
/// Moves a face of the crowd, in layers: how it is by itself, expressions for its regions over that, and sliders and looks on top. Clips
/// of faces are poses; what counts is their last frame.
/// </summary>
public sealed class ECSAnimHeadController : IAnimHeadController, IObjPooled
{
    public const uint BASE_STATE_HASH = 1, BASE_BROW_STATE_HASH = 2;

    /// <summary>
    /// Layers 3 to 7 belong to the regions, 8 to 13 and 14 upwards to the sliders. onEventCallback
    /// tells expressions from the rest by these bounds, so they must not overlap.
    /// </summary>
    const int FaceBase = 0, BrowBase = 1, EyeBase = 2, MANUAL_LAYER_OFFSET = 3, ADJ_LAYER_OFFSET = 8, DFM_LAYER_OFFSET = 14;
    const int Regions = (int)EAnimHeadLayerBase.Count;

    static readonly ZObjectPool<ECSAnimHeadController> pool_ = new(static () => new ECSAnimHeadController(), 0, 0);

    /// <summary>
    /// Made once per instance, so that renting from the pool does not need a new delegate.
    /// </summary>
    readonly Action<int, uint, EventType> onEventCallback_;

    // Of each slider, the number of its play, and its value.
    readonly (uint State, Vector2 Value)[] adjStates_ = new (uint, Vector2)[(int)EAnimHeadLayerAdj.Count], dfmStates_ = new (uint, Vector2)[(int)EAnimHeadLayerDfm.Count];
    /// <summary>
    /// The number of the state that each region plays, 0 for none. An event with another number
    /// comes from a state that has been replaced or ended.
    /// </summary>
    readonly uint[] manualStates_ = new uint[Regions];
    /// <summary>
    /// What PlayManualClips asked for last, by region. PlayManualClip falls back on it when it gets
    /// no clip, which is how the mouth finds its expression again after speech.
    /// </summary>
    readonly string[] curManualClips_ = new string[Regions];
    string? curLipClip_;

    /// <summary>Those of the regions, and that of the open eyes.</summary>
    readonly LoadTurns[] loads = [.. Enumerable.Range(0, Regions + 1).Select(_ => new LoadTurns())];
    uint ecsUID_;
    float speed_ = 1;

    ECSAnimHeadController() => onEventCallback_ = onEventCallback;

    public uint ECSUid => ecsUID_;
    public Action? PlayManualClipEnd { get; set; }

    /// <summary>The registry sees to it that nothing moves which nobody sees.</summary>
    public AnimatorCullingMode CullingMode { get; set; }

    /// <summary>Switched off, it is there for another face.</summary>
    public bool Enabled
    {
        get => ecsUID_ != 0;
        set
        {
            // Setting true has no effect, since it is Rent that switches a controller on by giving
            // it a body.
            if (!value && Enabled)
                Recycle();
        }
    }

    public float Speed
    {
        get => speed_;
        set => ECSModelResourceManager.SetAnimatorLayerData(ecsUID_, -1, speed_ = value, 1);
    }

    /// <summary>
    /// One above the layer that the slider plays on: slider 0 has layer 8 and hash 9, and for the
    /// other kind layer 14 and hash 15.
    /// </summary>
    public static uint GetAdjStateHash(int i) => (uint)i + 9;
    public static uint GetDfmStateHash(int i) => (uint)i + 15;

    public static ECSAnimHeadController Rent(uint ecsUID)
    {
        var controller = pool_.Rent();
        controller.ecsUID_ = ecsUID;
        ECSModelResourceManager.SetControllerEventCallback(ecsUID, controller.onEventCallback_);
        return controller;
    }

    public void Recycle() => pool_.Recycle(this);

    public void OnRent() { }

    public void OnRecycle()
    {
        // Needs ecsUID_, so it has to run before that is set to 0 below.
        ECSModelResourceManager.SetControllerEventCallback(ecsUID_, null);
        // Makes loads that are still under way void; otherwise a clip could turn up on the next
        // body that rents this instance.
        foreach (var load in loads)
            load.End();
        Array.Clear(adjStates_);
        Array.Clear(dfmStates_);
        Array.Clear(manualStates_);
        Array.Clear(curManualClips_);
        (ecsUID_, speed_, PlayManualClipEnd, curLipClip_) = (0, 1, null, null);
    }

    public void StartPauseGraph(bool autoPause) { }

    public void Rebind() { }

    /// <summary>Shows the face of the template that its body has now. Sliders of another face have poses of their own.</summary>
    public void SetTransitions()
    {
        PlayPose(FaceBase, BASE_STATE_HASH, default);
        PlayPose(BrowBase, BASE_BROW_STATE_HASH, default);
        // With State back at 0, the next Slide starts the new template's pose instead of sending a
        // value to a state of the former one.
        Array.Clear(adjStates_);
        Array.Clear(dfmStates_);
    }

    public void SetEyeTransitions(string? clip, bool playCurrent)
    {
        // Uses the load slot behind those of the regions, so an expression for the eye region does
        // not cancel the open eyes. With stayLastFrame set, the pose does not run out.
        if (Enabled && playCurrent && !string.IsNullOrEmpty(clip))
            LoadAndShow(clip, Regions, EyeBase, 1, 0, -1, true).Forget();
    }

    public void PlayBase(float fadeDuration)
    {
        if (!Enabled)
            return;
        // After this, a call without a clip finds nothing to go back to and ends its region.
        Array.Clear(curManualClips_);
        for (var region = 0; region < Regions; region++)
            EndRegion(region, fadeDuration);
    }

    public void PlayManualClips(IReadOnlyList<string>? clips, IReadOnlyList<float>? weights, float fadeDuration, float lastInterval, bool stayLastFrame)
    {
        if (!Enabled || clips is not { Count: > 0 })
            return;
        for (var region = 0; region < Regions; region++)
        {
            // Noted even while speech holds the mouth, so that the expression can be taken up when
            // speech is over. A region beyond the list gets an empty name, which ends it.
            curManualClips_[region] = region < clips.Count ? clips[region] ?? "" : "";
            if (region != (int)EAnimHeadLayerBase.MouthLayer || string.IsNullOrEmpty(curLipClip_))
                PlayRegion(curManualClips_[region], region, weights != null && region < weights.Count ? weights[region] : 1, fadeDuration, lastInterval, stayLastFrame);
        }
    }

    public void PlayManualClip(string? clip, int region, float weight, float fadeDuration, float lastInterval, bool stayLastFrame)
    {
        // As a uint, -1 becomes a very large number, so one comparison covers both ends of the
        // range.
        if (Enabled && (uint)region < Regions)
            PlayRegion(string.IsNullOrEmpty(clip) ? curManualClips_[region] : clip, region, weight, fadeDuration, lastInterval, stayLastFrame);
    }

    /// <summary>Speech has the mouth to itself, until the next call without a clip.</summary>
    public void PlayLipClip(string? lipName, float weight = 1, float fadeDuration = 0, float remainDuration = -1)
    {
        curLipClip_ = lipName;
        // Without a name, this plays the mouth clip of the last PlayManualClips, or ends the
        // region if there was none.
        PlayManualClip(lipName, (int)EAnimHeadLayerBase.MouthLayer, weight, fadeDuration, remainDuration, false);
    }

    public void PlayAdj(IReadOnlyDictionary<EAnimHeadLayerAdj, Vector2>? values)
    {
        for (var layer = EAnimHeadLayerAdj.AdjFaceLayer; layer < EAnimHeadLayerAdj.Count; layer++)
            PlayAdj(layer, values != null && values.TryGetValue(layer, out var value) ? value : adjStates_[(int)layer].Value);
    }

    public void PlayDfm(IReadOnlyDictionary<EAnimHeadLayerDfm, Vector2>? values)
    {
        for (var layer = EAnimHeadLayerDfm.DfmEyeBrowLayer; layer < EAnimHeadLayerDfm.Count; layer++)
            PlayDfm(layer, values != null && values.TryGetValue(layer, out var value) ? value : dfmStates_[(int)layer].Value);
    }

    public void PlayAdj(EAnimHeadLayerAdj layer, Vector2 value) => Slide(adjStates_, (int)layer, ADJ_LAYER_OFFSET, GetAdjStateHash((int)layer), value);

    public void PlayDfm(EAnimHeadLayerDfm layer, Vector2 value) => Slide(dfmStates_, (int)layer, DFM_LAYER_OFFSET, GetDfmStateHash((int)layer), value);

    void Slide((uint State, Vector2 Value)[] sliders, int slider, int firstLayer, uint hash, Vector2 value)
    {
        if (!Enabled || (uint)slider >= (uint)sliders.Length)
            return;
        // NaN or infinity is dropped before it is stored, since a stored value is sent again by
        // the calls that take a dictionary.
        if (!float.IsFinite(value.X) || !float.IsFinite(value.Y))
        {
            ZDebug.LogError("state's param error ({0},{1})", value.X, value.Y);
            return;
        }
        ref var playing = ref sliders[slider];
        // PlayPose returns 0 if the template lacks the state, so the start is then tried again on
        // the next call. A slider that is playing gets new data only when its value differs.
        if (playing.State == 0)
            playing.State = PlayPose(firstLayer + slider, hash, value);
        else if (playing.Value != value)
            ECSModelResourceManager.SetAnimatorStateData(ecsUID_, playing.State, value);
        playing.Value = value;
    }

    /// <returns>0 where the template has none</returns>
    uint PlayPose(int layer, uint hash, Vector2 value) => ECSModelResourceManager.PlayState(ecsUID_, layer, hash, value, normalizedTime: 1, overrideFadeTime: 0);

    void PlayRegion(string? clip, int region, float weight, float fade, float lastInterval, bool stayLastFrame)
    {
        if (string.IsNullOrEmpty(clip))
            EndRegion(region, fade);
        else
            LoadAndShow(clip, region, MANUAL_LAYER_OFFSET + region, weight, fade, lastInterval, stayLastFrame).Forget();
    }

    /// <summary>Shows the clip when it has been loaded and nothing else was asked for.</summary>
    async VeltTask LoadAndShow(string name, int load, int layer, float weight, float fade, float lastInterval, bool stayLastFrame)
    {
        var turn = loads[load].Begin();
        try
        {
            var clip = await ECSModelResourceManager.LoadClip(name, turn.Source);
            // The region may have been ended or given another clip during the wait; this clip is
            // then not played, but still released below.
            if (clip.IsCreated && !turn.IsOver)
            {
                // It stands at its end, and is over when it has stood there long enough.
                var end = stayLastFrame ? float.MaxValue : lastInterval >= 0 ? 1 + lastInterval / clip.Value.length : 1.001f;
                // The end is counted in lengths of the clip: with 0.5 seconds and a lastInterval
                // of 2 it lies at 1 + 2 / 0.5 = 5, which is 2 seconds after the start at 1 if the
                // speed is 1. Without an interval 1.001 lies just behind the start, so the
                // expression is over almost at once.
                var state = ECSModelResourceManager.PlayClip(ecsUID_, layer, clip, MathF.Max(fade, 0), normalizedTime: 1, weight: weight, normalizedEndTime: end);
                // The open eyes have no entry in manualStates_, and so take no part in ending
                // expressions.
                if (load < Regions)
                    manualStates_[load] = state;
            }
            ECSModelResourceManager.ReleaseClip(clip);
        }
        catch (ZCancelException)
        {
        }
        finally
        {
            loads[load].End(turn);
        }
    }

    void EndRegion(int region, float fade)
    {
        // Comes before the test for a playing state, because a clip that is still loading has no
        // state yet and would otherwise appear later.
        loads[region].End();
        if (manualStates_[region] == 0)
            return;
        // Cleared before the layer is stopped, so a StateFinished that still comes from this state
        // finds no match and does not call PlayManualClipEnd.
        manualStates_[region] = 0;
        ECSModelResourceManager.StopAnimatorLayer(ecsUID_, MANUAL_LAYER_OFFSET + region, MathF.Max(fade, 0));
    }

    void onEventCallback(int layer, uint stateID, EventType happened)
    {
        // An event on layer 5 is compared with region 2. The number has to match as well, as a
        // replaced state can finish on the same layer.
        if (happened == EventType.StateFinished && layer is >= MANUAL_LAYER_OFFSET and < ADJ_LAYER_OFFSET && manualStates_[layer - MANUAL_LAYER_OFFSET] == stateID)
            PlayManualClipEnd?.Invoke();
    }
}
