/*
 * Turns a model's attributes into calls on an IAnimHeadController, which a subclass finds and
 * supplies with a template. OnLoading loads the template and OnLoaded binds the controller;
 * SetBaseTransition then puts up the base face, eyes and sliders, and PlayCurrentState or
 * PlayDefault chooses the expression. The public play calls run StartPauseGraph first, so that a
 * resting face moves again, and go through Ready, so they change nothing while the head is culled
 * by LOD or the controller is off. Speed and culling mode are stored here too, because a
 * controller may be bound later or replaced.
 */
using Orvex.Util;
using Orvex.ZAnim;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The face of a model: expressions, and the sliders that shape it.</summary>
public abstract class AnimHeadCompBase : ZModelComp, IInCutsceneChanged
{
    const float Running = -1, UsualFade = 0.1f;

    /// <summary>
    /// Pairs each slider attribute with the layer that shows it. playAdjDfm walks this table and
    /// the next one, so a slider without a row is not restored after a change of template.
    /// </summary>
    static readonly (EAttrModelType Attr, EAnimHeadLayerAdj Layer)[] adjusted =
    [
        (EModelAnimHeadPinchEyeUD, EAnimHeadLayerAdj.AdjEyeLayer), (EModelAnimHeadPinchNoseUD, EAnimHeadLayerAdj.AdjNoseLayer),
        (EModelAnimHeadPinchChinLength, EAnimHeadLayerAdj.AdjFaceLayer), (EModelAnimHeadPinchEyeFollow, EAnimHeadLayerAdj.AdjEILayer),
        (EModelAnimHeadPinchEyeHighFollow, EAnimHeadLayerAdj.AdjEHLayer), (EModelAnimHeadPinchEyeSize, EAnimHeadLayerAdj.AdjEyeSizeLayer),
    ];
    static readonly (EAttrModelType Attr, EAnimHeadLayerDfm Layer)[] deformed =
        [(EModelAnimHeadPinchBrowAngle, EAnimHeadLayerDfm.DfmEyeBrowLayer), (EModelAnimHeadPinchEyeAngle, EAnimHeadLayerDfm.DfmEyeLayer)];

    IAnimHeadController? controller_;
    AnimatorCullingMode cullingMode_ = AnimatorCullingMode.CullUpdateTransforms;
    /// <summary>
    /// While persistTime_ is anything but Running, PlayDefault leaves the expression as it is
    /// unless it is told to ignore that.
    /// </summary>
    float speed_ = 1, persistTime_ = Running;

    public override EModelLod CullLod => EModelLod.ELod2;
    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    /// <summary>
    /// Goes by the numeric order of EModelLod: values above ELod1 count as too far away for
    /// expressions.
    /// </summary>
    public bool LodCulled => CurrentLod > EModelLod.ELod1;

    /// <summary>A face that nobody changes stands still after a while.</summary>
    public bool IsAutoPause { get; set; } = true;

    public float Speed
    {
        get => speed_;
        set
        {
            if (Mathf.Approximately(value, speed_))
                return;
            speed_ = value;
            Bound?.Speed = value;
        }
    }

    public AnimatorCullingMode CullingMode
    {
        get => cullingMode_;
        set
        {
            cullingMode_ = value;
            if (Bound is { } face)
                face.CullingMode = value;
        }
    }

    IAnimHeadController? Bound => controller_.IsNull() ? null : controller_;

    /// <summary>Null while the face cannot be seen to move.</summary>
    IAnimHeadController? Ready => !LodCulled && Bound is { Enabled: true } face ? face : null;

    public void SetPersistTime(float persistTime) => persistTime_ = persistTime;

    /// <summary>Back to how the face is by itself.</summary>
    /// <param name="fadeDuration">negative for the usual time</param>
    public void PlayDefault(float fadeDuration = -1, bool ignorePersistTime = false)
    {
        StartPauseGraph();
        // This also runs when a timed expression ends, so a persist time keeps the face from
        // falling back at that point.
        if (Ready is not { } face || !ignorePersistTime && !Mathf.Approximately(persistTime_, Running))
            return;
        face.PlayBase(fadeDuration < 0 ? UsualFade : fadeDuration);
        playAdjDfm();
    }

    /// <param name="animHeadLayer">the one region that the first clip is for; -1 for a clip for each</param>
    /// <param name="lastInterval">seconds that they last</param>
    public void PlayManualClips(IReadOnlyList<string>? clipNames, IReadOnlyList<float>? weights = null, int animHeadLayer = -1, float fadeDuration = UsualFade, float lastInterval = -1, bool stayLastFrame = false)
    {
        StartPauseGraph();
        // With -1, missing weights count as 1. For a single region the first clip and the first
        // weight are used, and nothing plays if either list is null or empty.
        if (animHeadLayer < 0)
            Ready?.PlayManualClips(clipNames, weights, fadeDuration, lastInterval, stayLastFrame);
        else if (clipNames is { Count: > 0 } && weights is { Count: > 0 })
            Ready?.PlayManualClip(clipNames[0], animHeadLayer, weights[0], fadeDuration, lastInterval, stayLastFrame);
    }

    public void PlayManualClip(string clipName, int animHeadLayer, float clipsWeight = 1, float fadeDuration = UsualFade, float lastInterval = -1, bool stayLastFrame = false)
    {
        StartPauseGraph();
        Ready?.PlayManualClip(clipName, animHeadLayer, clipsWeight, fadeDuration, lastInterval, stayLastFrame);
    }

    /// <summary>After the attributes shaped the face anew.</summary>
    public void RefreshSliders()
    {
        StartPauseGraph();
        playAdjDfm();
    }

    public void SetAdjParams(IReadOnlyDictionary<EAnimHeadLayerAdj, Vector2> values)
    {
        StartPauseGraph();
        Ready?.PlayAdj(values);
    }

    public void SetDfmParams(IReadOnlyDictionary<EAnimHeadLayerDfm, Vector2> values)
    {
        StartPauseGraph();
        Ready?.PlayDfm(values);
    }

    public void PlayAdj(EAnimHeadLayerAdj layer, Vector2 value)
    {
        StartPauseGraph();
        Ready?.PlayAdj(layer, value);
    }

    public void PlayDfm(EAnimHeadLayerDfm layer, Vector2 value)
    {
        StartPauseGraph();
        Ready?.PlayDfm(layer, value);
    }

    /// <summary>After the face got other bones.</summary>
    public void Rebind()
    {
        // Asks Bound and not Ready, so a head that is culled by LOD is rebound too.
        if (Bound is { Enabled: true } face)
            face.Rebind();
    }

    /// <summary>
    /// At EUi the face is told not to come to rest, whatever IsAutoPause says.
    /// </summary>
    public void StartPauseGraph() => Ready?.StartPauseGraph(IsAutoPause && CurrentLod != EModelLod.EUi);

    /// <summary>The expression that the model's attributes ask for, unless its time is over.</summary>
    public void PlayCurrentState()
    {
        if (Ready == null)
            return;
        // With a lastInterval of 5 and a start 2 seconds ago, the clips play for the remaining 3;
        // after 6 seconds the test fails and PlayDefault runs. A lastInterval of 0 or less passes
        // the test at any time. At -1 stayLastFrame is set too, so the expression stays until
        // something else is asked for.
        if (Model.GetAttr<AnimHeadData>(EModelAnimHeadState) is { headClips.Count: > 0 } data && (float)(ZTimeUtils.FrameTime - data.startTime) is var passed && (data.lastInterval <= 0 || data.lastInterval >= passed))
            PlayManualClips(data.headClips, data.clipWeights, -1, UsualFade, data.lastInterval - passed, Mathf.Approximately(data.lastInterval, -1));
        else
            PlayDefault();
    }

    /// <summary>After the attributes named another face.</summary>
    public async VeltTask RefreshBaseTpl()
    {
        if (LodCulled)
            return;
        await LoadTemplate(Model.GetAttr<string>(EModelAnimHeadTemplate));
        // The head may have been unloaded during the wait. Both calls look up the controller again
        // and do nothing if it is gone.
        StartPauseGraph();
        SetBaseTransition(true);
    }

    public void InCutsceneChanged(bool inCutscene)
    {
        StartPauseGraph();
        // Leaving a cutscene takes the same way as a change of LOD: the base face is put up unless
        // the head is culled, and the expression of the attributes is played again.
        if (!inCutscene)
            OnLodChanged(CurrentLod);
    }

    protected override void OnCreate()
    {
        if (Model.IsPlayer)
            cullingMode_ = AnimatorCullingMode.AlwaysAnimate;
    }

    protected override async VeltTask OnLoading() => await LoadTemplate(Model.GetAttr<string>(EModelAnimHeadTemplate));

    protected override void OnLoaded() => Bind();

    /// <summary>Also when the model got another head.</summary>
    public void Bind()
    {
        controller_ = FindController();
        if (Bound is not { } face)
            return;
        face.Enabled = true;
        face.Speed = speed_;
        // The override for EUi goes to the controller alone; cullingMode_ keeps the mode that was
        // asked for.
        face.CullingMode = CurrentLod == EModelLod.EUi ? AnimatorCullingMode.AlwaysAnimate : cullingMode_;
        // An expression that has run its time leads back to the base face through PlayDefault,
        // which respects persistTime_.
        face.PlayManualClipEnd = () => PlayDefault();
        // The controller is bound and set up by now, but shows nothing until a later call asks for
        // it.
        if (Model.SkipHeadAnimOnload)
            return;
        SetBaseTransition(true);
        PlayCurrentState();
    }

    protected override void OnUnload()
    {
        // Has to come before the controller is switched off: ECSAnimHeadComp removes the template
        // by the controller's ECSUid, which is 0 once the controller has been recycled.
        ReleaseTemplate();
        if (Bound is { } face)
            face.Enabled = false;
        controller_ = null;
    }

    protected override void OnLodChanged(EModelLod lastLod)
    {
        StartPauseGraph();
        SetBaseTransition(false);
        PlayCurrentState();
    }

    protected override void OnDestroy() => (cullingMode_, IsAutoPause, speed_, persistTime_) = (AnimatorCullingMode.CullUpdateTransforms, true, 1, Running);

    /// <summary>That of the head that the model has now.</summary>
    private protected abstract IAnimHeadController? FindController();

    /// <summary>What the face is like by itself.</summary>
    private protected abstract VeltTask LoadTemplate(string? address);

    private protected abstract void ReleaseTemplate();

    /// <returns>false while there is none</returns>
    private protected abstract bool TakeTemplate(IAnimHeadController face, bool playCurrent);

    void SetBaseTransition(bool force)
    {
        // Loading and a new template force the base face even on a culled head. A mere change of
        // LOD does not, and a culled head then takes up a template that it does not show yet, but
        // replays nothing.
        var playCurrent = force || !LodCulled;
        // The template goes first because the eyes lie over its base pose, and ZAnimHeadController
        // refuses eyes without one.
        if (Bound is not { } face || !TakeTemplate(face, playCurrent))
            return;
        face.SetEyeTransitions(GetEyeBaseClipName(), playCurrent);
        if (playCurrent)
            playAdjDfm();
    }

    string? GetEyeBaseClipName() => AnimBlinkComp.EyePrefixOf(Model) is { } prefix ? prefix + "def" : null;

    void playAdjDfm()
    {
        foreach (var (attr, layer) in adjusted)
            Ready?.PlayAdj(layer, Model.GetAttr<PinchHeadData>(attr).Weight);
        foreach (var (attr, layer) in deformed)
            Ready?.PlayDfm(layer, Model.GetAttr<PinchHeadData>(attr).Weight);
    }
}
