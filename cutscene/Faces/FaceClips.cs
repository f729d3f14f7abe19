/*
 * Plays expressions on an actor's face from timeline clips. The track's Bind has to run before its
 * clips play: it finds the actor, binds his head controller to the track and reads the prefixes of
 * his clips. A clip takes that controller from the director when it begins, then picks an
 * animation for each enabled region every frame through FaceSelection, and moves pupils,
 * highlights and decals by its special states. A pause resets the special states that the track
 * enables and lets go of the controller.
 */
using Magic;
using Orvex;
using Orvex.Utility.Localization;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that give an actor an expression.

public sealed class ActorFaceTrack : TrackAssetEx<ActorFaceBehaviour>, ISecondBindable
{
    /// <summary>What of the face it moves.</summary>
    public ActorFaceLayer EnableLayers;
    public ActorFaceSpecialLayer EnableSpecialLayers;

    /// <summary>Lips fit the voices of one language.</summary>
    public bool CheckLanguage;
    public ELanguageType Language;

    [NonSerialized] public ZModel? ZModel;

    /// <summary>How this face names its clips.</summary>
    [NonSerialized] public string? BrowPrefix, EyePrefix, MouthPrefix, BasePrefix;

    /// <summary>
    /// All four are needed: with one missing, NameFor leaves the clip names of every region as they
    /// are.
    /// </summary>
    public bool PrefixValid => !string.IsNullOrEmpty(BrowPrefix) && !string.IsNullOrEmpty(EyePrefix) && !string.IsNullOrEmpty(MouthPrefix) && !string.IsNullOrEmpty(BasePrefix);

    /// <summary>
    /// Asked again in each frame, so a running clip stops driving the face once another voice
    /// language is set.
    /// </summary>
    public bool IsLanguageValid => !CheckLanguage || (int)Language == LocalizationMgr.Instance.GetCurrentLanguageVoice();

    public void Bind(ITrackBindHandler handler)
    {
        // Cleared first, so that a track bound again without a fitting actor or language does not
        // keep the earlier model.
        ZModel = null;
        if (!IsLanguageValid || handler.ActorOf(this) is not { HeadAnim: { } head, Model: { } model } || !head)
            return;
        // Clips read this binding back from the director when they begin to play.
        handler.director!.SetBinding(this, head.GetComponent<ZAnimHeadController>());
        ZModel = model;
        BasePrefix = model.GetAttr<string>(EAttrModelType.EModelAnimHeadBasePrefix);
        BrowPrefix = model.GetAttr<string>(EAttrModelType.EModelAnimHeadBrowPrefix);
        EyePrefix = model.GetAttr<string>(EAttrModelType.EModelAnimHeadEyePrefix);
        MouthPrefix = model.GetAttr<string>(EAttrModelType.EModelAnimHeadMouthPrefix);
    }

    /// <summary>As the clip is called for this face.</summary>
    internal string NameFor(EAnimHeadLayerBase layer, string clip) => clip == "" || !PrefixValid ? clip : FaceSelection.Rename(clip, layer switch
    {
        EAnimHeadLayerBase.EyeBrowLayer => BrowPrefix!,
        EAnimHeadLayerBase.EyeLayer => EyePrefix!,
        EAnimHeadLayerBase.MouthLayer => MouthPrefix!,
        _ => BasePrefix!,
    });
}

public sealed class ActorFace : PlayableAssetEx<ActorFaceBehaviour>;

[Serializable]
public sealed class ActorFaceBehaviour : PlayableBehaviourEx
{
    public ActorFaceData Data = new();

    /// <summary>Eyes and mouth move by themselves, the mouth some frames ahead.</summary>
    public bool EnableAutoBlink, EnableAutoMouth;
    public int MouthOffsetFrame;

    /// <summary>The clip of each region, and how it is called for this face; none for those that the track leaves alone.</summary>
    (string? Clip, string Name)[] shown = [];
    /// <summary>
    /// Set from play to pause only. Null means that this clip drives nothing and has nothing to
    /// reset.
    /// </summary>
    ZAnimHeadController? controller_;

    ActorFaceTrack Face => (ActorFaceTrack)track!;

    protected override void OnPlayableCreateCallback(Playable p) => (controller_, shown) = (null, []);

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        controller_ = Face.IsLanguageValid ? director!.GetBinding(track!) as ZAnimHeadController : null;
        // The entries start with a null clip, which differs even from the empty name, so the first
        // choice for a region is played and not just held.
        shown = new (string?, string)[(int)EAnimHeadLayerBase.Count];
        ShowRegions();
    }

    protected override void PrepareFrameCallback(Playable p, FrameInfo f)
    {
        if (controller_ is not { } controller || !controller || !Face.IsLanguageValid)
            return;
        ShowRegions();
        if (Face.ZModel is { } model)
            foreach (var special in Data.SpecialStates ?? [])
                if ((special.Layer & Face.EnableSpecialLayers) != 0)
                    Show(model, special);
    }

    /// <summary>Regions keep what they have; eyes look straight again.</summary>
    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        // Without a controller the clip never touched the face, for instance in another language,
        // and so resets nothing.
        if (controller_ != null && Face.ZModel is { } model)
        {
            if ((Face.EnableSpecialLayers & ActorFaceSpecialLayer.PupilPos) != 0 && !ZModelHelper.InEyeLook(model))
                ZModelHelper.MoveEyes(model, EAnimHeadLayerAdj.AdjEILayer, default);
            if ((Face.EnableSpecialLayers & ActorFaceSpecialLayer.EyeHighlightPos) != 0)
                ZModelHelper.MoveEyes(model, EAnimHeadLayerAdj.AdjEHLayer, default);
            if ((Face.EnableSpecialLayers & ActorFaceSpecialLayer.Texture) != 0)
                model.HeadComp?.ResetTexture();
        }
        controller_ = null;
    }

    void ShowRegions()
    {
        if (controller_ is not { } controller || !controller)
            return;
        // -1 switches the automatic choice off: TryGetClip then takes the first state of the
        // region, whatever its AutoIndex. Blinks go by the director's time, so a new clip does not
        // start them afresh.
        var (eyes, mouth) = (EnableAutoBlink ? FaceSelection.BlinkAt(director!.Time) : -1, EnableAutoMouth ? FaceSelection.TalkAt(CurTime, MouthOffsetFrame) : -1);
        for (var layer = EAnimHeadLayerBase.FaceLayer; layer < EAnimHeadLayerBase.Count; layer++)
        {
            // Region n belongs to bit n of EnableLayers: region 2 is tested with 1 << 2, which is
            // 4. A region without a matching state is skipped and keeps what it shows.
            if (((int)Face.EnableLayers & 1 << (int)layer) == 0 || !Data.TryGetClip(layer, eyes, mouth, progress, out var clip, out var weight))
                continue;
            // A reference, so that the assignment below is remembered in the array for the next
            // frame.
            ref var last = ref shown[(int)layer];
            // Compares the name before renaming, so NameFor runs only when the clip changes. The
            // same clip is held with its new weight and does not start over.
            if (clip == last.Clip)
                controller.HoldManualClip(last.Name, (int)layer, weight);
            else
                controller.PlayManualClip((last = (clip, Face.NameFor(layer, clip))).Name, (int)layer, weight, 0, -1, true);
        }
    }

    void Show(ZModel model, ActorFaceSpecialStateData special)
    {
        // A decal is no slider, so it is handled here and never reaches the lookup below.
        if (special.Layer == ActorFaceSpecialLayer.Texture)
        {
            if (special.Texture is { Texture.Length: > 0 } decal)
                model.HeadComp?.ShowDecal(decal, progress);
            return;
        }
        // Count is the answer for a layer without a slider. Pupils also stay alone while the eyes
        // look at somebody.
        if (EmoteUtil.SpecialLayer2LayerAdj(special.Layer) is not EAnimHeadLayerAdj.Count and var slider && (special.Layer != ActorFaceSpecialLayer.PupilPos || !ZModelHelper.InEyeLook(model)))
            ZModelHelper.MoveEyes(model, slider, EmoteUtil.GetSpecialStateParam(special, progress));
    }
}
