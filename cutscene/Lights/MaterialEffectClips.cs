/*
 * Changes one thing about an actor's materials, or the outlines or rim light of the whole picture,
 * for as long as a clip runs. Type decides which: Changed turns it into a target, Remember stores
 * what is needed to undo it, and Change applies it. Actor effects reach the renderers through the
 * actor bound to the track; rim light is left to RimLightBehaviour, and the general outline width
 * goes to two render passes. What Change writes for a type must be matched in Remember, with the
 * same mask, or it stays behind after the clip.
 */
using Halvor.Rendering;
using Magic;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Timeline;
using Action = System.Action;

namespace Cutscene;

// Clips that change one thing about how an actor is drawn, or all characters.

public sealed class MaterialEffectTrack : TrackAssetEx<MaterialEffectMixer, MaterialEffectBehaviour>, ISecondBindable
{
    /// <summary>
    /// Set at bind time and read by the behaviours through their track; without it the actor
    /// effects have no target.
    /// </summary>
    [NonSerialized] public ActorModelData? Actor;

    public void Bind(ITrackBindHandler handler) => Actor = handler.ActorOf(this);
}

public sealed class MaterialEffect : PlayableAssetEx<MaterialEffectBehaviour>;

/// <summary>Clips that have not begun hear nothing of a jump to another time.</summary>
[Serializable]
public sealed class MaterialEffectMixer : PlayableBehaviourEx
{
    protected override void PrepareFrameCallback(Playable p, FrameInfo f)
    {
        // SeekOccurred stands in the loop's condition, so in a frame without a jump the loop ends
        // at once.
        for (var i = 0; f.SeekOccurred && i < p.InputCount; i++)
            p.Input(i).Behaviour<MaterialEffectBehaviour>()?.Foresee();
    }
}

[Serializable]
public sealed class MaterialEffectBehaviour : ChangeBehaviour
{
    /// <summary>
    /// Masks that choose the renderers by part; Remember and Change share them so that both reach
    /// the same ones.
    /// </summary>
    const uint Whole = (uint)EModelRenderMask.Combine, Face = (uint)EModelRenderMask.Face, Outlined = (uint)(EModelRenderMask.Hair | EModelRenderMask.HEAD | EModelRenderMask.BODY | EModelRenderMask.HeadWear);
    /// <summary>How the outline of a whole shape is drawn: over all that doesn't belong to it.</summary>
    const float Stencil = 10, OverOthers = 6;

    /// <summary>
    /// Indexed by IntValue - 1: for the left eye, 1 is LEyeColor and 5 is LEyeColorA. Both lists
    /// must keep the same order.
    /// </summary>
    static readonly int[] left = [ZShaderParam.LEyeColor, ZShaderParam.LEyeColorR, ZShaderParam.LEyeColorG, ZShaderParam.LEyeColorB, ZShaderParam.LEyeColorA],
        right = [ZShaderParam.REyeColor, ZShaderParam.REyeColorR, ZShaderParam.REyeColorG, ZShaderParam.REyeColorB, ZShaderParam.REyeColorA];
    static readonly int stencil = Shader.PropertyId(ZShaderParam.StencilRef);

    /// <summary>Of all characters and of the picture, before the first clip.</summary>
    static float outlines, drawnOutlines;

    public EActorMaterialEffect Type;
    public Color Color;

    /// <summary>Which of an eye's colours, from 1 to 5.</summary>
    public int IntValue;
    public float OutLineWidth = 0.12f, OutLineRatio = 1;
    public float Brightness, BrightHeight;
    public float OutlineCompFunc;
    public bool isBreath;
    public EBaseColorIndex BaseColorIndex;
    public EHideMount HideMount;
    public float RimLightWidth = 6, RimLightDistance = 2000, RimLightThreshold = 0.2f, RimLightIntensity = 2;

    /// <summary>None once the actor has gone back.</summary>
    RenderCompBase? Body => (track as MaterialEffectTrack)?.Actor?.Model?.RenderComp;

    /// <summary>Of all clips that change the same, only the first begins with the scene.</summary>
    private protected override bool IsEarly => Type != EActorMaterialEffect.RimLight && Changed is { } target && !Timeline!.OutputTracks
        .Where(track => track is MaterialEffectTrack { Muted: false }).SelectMany(track => track.Clips)
        .Any(other => other.Start < clip!.Start && target.Equals((other.Asset as MaterialEffect)?.behaviour?.Changed));

    /// <summary>
    /// Two clips change the same thing if these are equal. The tuple compares by value, so two
    /// BaseColor clips on one actor are equal only with the same BaseColorIndex. Rim light gives
    /// the pass itself, as RimLightBehaviour does. An eye colour with IntValue outside 1 to 5, or a
    /// missing actor, gives null.
    /// </summary>
    private protected override object? Changed => Type switch
    {
        EActorMaterialEffect.RimLight => ZCompositionAfterLightingPass.Instance,
        EActorMaterialEffect.OutLineWidth => ZGlobalParamsPass.Instance,
        EActorMaterialEffect.LeftEyeColor or EActorMaterialEffect.RightEyeColor when EyeColor == 0 => null,
        _ => Body is { } body ? (body, Type, Type == EActorMaterialEffect.HideMount ? (int)HideMount : Type == EActorMaterialEffect.BaseColor ? (int)BaseColorIndex : EyeColor) : null,
    };

    /// <summary>0 for none.</summary>
    int EyeColor => IntValue is < 1 or > 5 ? 0
        : Type == EActorMaterialEffect.LeftEyeColor ? left[IntValue - 1]
        : Type == EActorMaterialEffect.RightEyeColor ? right[IntValue - 1] : 0;

    /// <summary>
    /// BaseColorIndex is used directly as an index, so it must lie within Base_Color.
    /// </summary>
    int Dye => ZShaderParam.Base_Color[(int)BaseColorIndex];

    /// <summary>Whose outlines a clip widens.</summary>
    uint Part => (uint)(Type switch
    {
        EActorMaterialEffect.HairOutLineWidth => EModelRenderMask.Hair,
        EActorMaterialEffect.HeadOutLineWidth => EModelRenderMask.HEAD,
        _ => EModelRenderMask.BODY,
    });

    private protected override Action Remember()
    {
        if (Type == EActorMaterialEffect.RimLight)
            return RimLightBehaviour.Remember(ZCompositionAfterLightingPass.Instance!);
        // The widths go into static fields because they belong to the whole picture. Undoing is
        // widening by a ratio of 1, which writes back the stored widths.
        if (Type == EActorMaterialEffect.OutLineWidth)
        {
            (outlines, drawnOutlines) = (ZGlobalParamsPass.Instance!.GetGlobalCreatureOutlineWidth(), ZSobelOutlineFinalPass.Instance?.OutlineWidth ?? 0);
            return () => Widen(1);
        }
        // Needs a track, actor and body, which a non-null Changed has shown to be there.
        var (actor, model, body) = ((track as MaterialEffectTrack)!.Actor!, (track as MaterialEffectTrack)!.Actor!.Model, Body!);
        var undo = Remember(body);
        return () =>
        {
            // If the actor has been given another model meanwhile, the stored values belong to the
            // old one, so nothing is written.
            if (actor.Model == model)
                undo();
        };
    }

    /// <summary>
    /// Effects that are simply on or off are undone by the opposite call; those that overwrite a
    /// value have it stored first. The shape needs all four of its properties kept, since Change
    /// sets all four.
    /// </summary>
    Action Remember(RenderCompBase body) => Type switch
    {
        EActorMaterialEffect._USE_HANDPOWER => () => body.SetKeyWord(nameof(EActorMaterialEffect._USE_HANDPOWER), false, Whole),
        EActorMaterialEffect.LeftEyeColor or EActorMaterialEffect.RightEyeColor => Keep(body, Face, [EyeColor], []),
        EActorMaterialEffect.RunningMatBrightness => () => body.SetRunningMatBrightness(false, Brightness, BrightHeight, isBreath, Whole),
        EActorMaterialEffect.BaseColor => Keep(body, (uint)EModelRenderMask.BODY, [Dye], []),
        EActorMaterialEffect.HideMount => () => body.SetRenderActive(true, (uint)HideMount),
        EActorMaterialEffect.OutlineShape => Keep(body, Outlined, [ZShaderParam.OutLineColor], [ZShaderParam.OutlineCompFunc, ZShaderParam.OutLineWeight, stencil]),
        _ => Keep(body, Part, [], [ZShaderParam.OutLineWeight]),
    };

    /// <summary>
    /// The actor's body is looked up again on each call, so nothing happens once it is gone.
    /// </summary>
    private protected override void Change()
    {
        if (Type == EActorMaterialEffect.RimLight)
            RimLightBehaviour.Change(RimLightWidth, RimLightDistance, RimLightThreshold, RimLightIntensity);
        else if (Type == EActorMaterialEffect.OutLineWidth)
            Widen(OutLineRatio);
        else if (Body is { } body)
            Change(body);
    }

    void Change(RenderCompBase body)
    {
        switch (Type)
        {
            case EActorMaterialEffect._USE_HANDPOWER:
                body.SetKeyWord(nameof(EActorMaterialEffect._USE_HANDPOWER), true, Whole);
                break;
            case EActorMaterialEffect.LeftEyeColor or EActorMaterialEffect.RightEyeColor:
                body.SetV4ParamById(EyeColor, Color, Face);
                break;
            case EActorMaterialEffect.RunningMatBrightness:
                body.SetRunningMatBrightness(true, Brightness, BrightHeight, isBreath, Whole);
                break;
            case EActorMaterialEffect.BaseColor:
                body.SetV4ParamById(Dye, Color, (uint)EModelRenderMask.BODY);
                break;
            case EActorMaterialEffect.HideMount:
                body.SetRenderActive(false, (uint)HideMount);
                break;
            case EActorMaterialEffect.OutlineShape:
                // These three numbers and the colour make up one effect on the same parts. Each
                // has its counterpart in the list given to Keep.
                body.SetMaterialValue(Stencil, stencil, Outlined);
                body.SetMaterialValue(OverOthers, ZShaderParam.OutlineCompFunc, Outlined);
                body.SetMaterialValue(OutLineWidth, ZShaderParam.OutLineWeight, Outlined);
                body.SetMaterialValue(Color, ZShaderParam.OutLineColor, Outlined);
                break;
            // The outline widths of hair, head and body come here, and Part chooses between them.
            default:
                body.SetGlobalOutLineWeight(OutLineWidth, Part);
                break;
        }
    }

    /// <summary>
    /// Multiplies the stored widths, not the present ones, so repeated calls don't add up: a stored
    /// 1.5 at ratio 2 gives 3 each time. A pass that isn't there is skipped.
    /// </summary>
    static void Widen(float ratio)
    {
        if (ZGlobalParamsPass.Instance is { } all)
        {
            all.SetGlobalCreatureOutlineWidth(outlines * ratio);
            all.UpdateOutlineParams();
        }
        if (ZSobelOutlineFinalPass.Instance is { } drawn)
            drawn.OutlineWidth = drawnOutlines * ratio;
    }

    /// <summary>Each renderer gets its own values back.</summary>
    static Action Keep(RenderCompBase body, uint mask, int[] colors, int[] numbers)
    {
        var kept = new List<Action>();
        // Takes renderers that share at least one bit with the mask and have a shared material to
        // read from.
        foreach (var mat in body.Renderers)
            if (mat is { RenderSharedMaterial: { } material } && (mat.ModelRenderMask & mask) != 0)
            {
                // Values are read now, when Keep is called, and the action only writes them back.
                // Each pass of the loops has its own mat and id, so each stored action returns to
                // its own renderer and property.
                foreach (var id in colors)
                    Add(material.GetVector(id), value => mat.SetV4ParamById(id, value));
                foreach (var id in numbers)
                    Add(material.GetFloat(id), value => mat.SetFloatParamById(id, value));
            }
        return () => kept.ForEach(undo => undo());

        void Add<T>(T value, Action<T> set) => kept.Add(() => set(value));
    }
}
