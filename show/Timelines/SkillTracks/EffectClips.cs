/*
 * Declares the tracks and clips for effects, bullets and lines, and the behaviours that need more
 * than EffectBehaviour or CasterBehaviour gives. Those on EffectBehaviour change the body, the
 * message or the placing; the chemical, bullet and line ones build on CasterBehaviour directly and
 * choose their own template. All of them are cast in Begin and destroyed in End by that base. They
 * differ in who moves them on: the line calls Lead in Show, while effects and bullets wait for
 * UpdateEffect or UpdateProgress.
 */
using DAraz.Pool.Collections;
using Orvex.ZEffect;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips that carry effects, bullets and lines.

public sealed class EffectTrack : TrackAssetEx<EffectBehaviour>;
public sealed class Effect : PlayableAssetEx<EffectBehaviour>;

public sealed class DefendEffectTrack : TrackAssetEx<DefendEffectBehaviour>;
public sealed class DefendEffect : PlayableAssetEx<DefendEffectBehaviour>;

public sealed class EffectReplaceTrack : TrackAssetEx<EffectReplaceBehaviour>;
public sealed class EffectReplaceClip : PlayableAssetEx<EffectReplaceBehaviour>;

public sealed class MultiEffectTrack : TrackAssetEx<EffectBehaviour<MultiEffectData>>;
public sealed class MultiEffectClip : PlayableAssetEx<EffectBehaviour<MultiEffectData>>;

public sealed class ParabolaEffectTrack : TrackAssetEx<EffectBehaviour<ParabolaEffectData>>;
public sealed class ParabolaEffectClip : PlayableAssetEx<EffectBehaviour<ParabolaEffectData>>;

public sealed class PullEffectTrack : TrackAssetEx<RecordBehaviour<PullEffectData>>;
public sealed class PullEffect : PlayableAssetEx<RecordBehaviour<PullEffectData>>;

public sealed class StopEffectTrack : TrackAssetEx<RecordBehaviour<StopEffectData>>;
public sealed class StopEffectClip : PlayableAssetEx<RecordBehaviour<StopEffectData>>;

public sealed class SurroundEffectTrack : TrackAssetEx<RecordBehaviour<SurroundEffectData>>;
public sealed class SurroundEffectClip : PlayableAssetEx<RecordBehaviour<SurroundEffectData>>;

public sealed class WeaponEffectTrack : TrackAssetEx<RecordBehaviour<WeaponEffectData>>;
public sealed class WeaponEffect : PlayableAssetEx<RecordBehaviour<WeaponEffectData>>;

public sealed class WarningEffectTrack : TrackAssetEx<WarningEffectBehaviour>;
public sealed class WarningEffectClip : PlayableAssetEx<WarningEffectBehaviour>;

public sealed class ChemicalEffectTrack : TrackAssetEx<ChemicalEffectBehaviour>;
public sealed class ChemicalEffect : PlayableAssetEx<ChemicalEffectBehaviour>;

public sealed class BulletTrack : TrackAssetEx<BulletBehaviour>;
public sealed class Bullet : PlayableAssetEx<BulletBehaviour>;

public sealed class LineRendererTrack : TrackAssetEx<LineRendererBehaviour>;
public sealed class LineRenderer : PlayableAssetEx<LineRendererBehaviour>;

[Serializable]
public sealed class DefendEffectBehaviour : EffectBehaviour
{
    HurtEffect? hurt;

    /// <summary>
    /// The effect sits on the first defender. With none, Bound is null, so Template is null too and
    /// nothing is placed.
    /// </summary>
    private protected override Scenode? Bound => Preview.Defenders is [{ } first, ..] ? first : null;
    /// <summary>
    /// Keeps Show from starting the record's sound.
    /// </summary>
    private protected override bool HasSound => false;

    /// <summary>
    /// Takes the place of the base message, so listeners get a HurtEffect and no EffectChangeData
    /// from this clip.
    /// </summary>
    private protected override void Tell(DissolutionChangeData? dissolution)
    {
        hurt ??= new();
        (hurt.playable, hurt.dissolution) = (Self, dissolution);
        Preview.MessageInvoke(hurt);
    }
}

[Serializable]
public sealed class EffectReplaceBehaviour : EffectBehaviour
{
    /// <summary>
    /// Stands beside the plain record and does not replace it: Record is not overridden, so the
    /// cast still follows data.
    /// </summary>
    public EffectReplaceData? effectReplaceData = new();
}

/// <summary>Marks an area on the ground. It lies where the clip says, not where anybody stands.</summary>
[Serializable]
public sealed class WarningEffectBehaviour : EffectBehaviour<WarningEffectData>
{
    /// <summary>
    /// Filled is the share of the overlay that is shown; FadeTime is in seconds before the clip's
    /// end.
    /// </summary>
    const float Filled = 0.5f, FadeTime = 1;

    public Vector3 showScale = Vector3.One, showOffset, showRotate = Vector3.One;
    public int colorType = 1, overlayColorType = 1;

    /// <summary>
    /// The base runs first, as it may move the area to its mount; the place, turn and size of the
    /// clip are then written over that. In the other order the base could win.
    /// </summary>
    public override void UpdateEffect()
    {
        base.UpdateEffect();
        if (FXObject is not { } area || !area)
            return;
        area.Transform.LocalScale = showScale;
        area.Transform.SetPositionAndRotation(showOffset, Quaternion.Euler(showRotate));
        // An area without a binder is still placed, but has no colours, filling or fade to set.
        if (area.GetComponent<EffectBinder_Runtime>() is not { } binder)
            return;
        binder.SetWarningParam(childData!.Share2);
        binder.SetWarningOverlayPercent(childData.Share2, Filled);
        // The time left serves as the alpha, which works because FadeTime is 1: in a clip of 3
        // seconds, 2.6 gives 0.4. With a second or more left the alpha is not touched.
        if (MaxTime - CurTime < FadeTime)
            binder.SetWarningAlpha((float)(MaxTime - CurTime));
    }
}

/// <summary>Shows one of the variants that the record has.</summary>
[Serializable]
public sealed class ChemicalEffectBehaviour : CasterBehaviour<ChemicalEffectData>
{
    public List<Scenode?> DragFXScenodeList = [];

    /// <summary>-1 for none.</summary>
    public int CurIndex;

    private protected override MagicEffectBase MakeCaster() => new ChemicalEffectCasterComponent();

    /// <summary>
    /// Needs an attacker and at least one defender. ElementAtOrDefault turns -1, or an index past
    /// the end, into null, so nothing is cast instead of an exception being thrown.
    /// </summary>
    private protected override Scenode? Template => Preview is { Defenders.Count: > 0, Attacker: not null } ? DragFXScenodeList.ElementAtOrDefault(CurIndex) : null;

    protected override bool RunInGame() => false;

    /// <summary>
    /// The base demands a Show, but casting in Begin and destroying in End are all that this clip
    /// needs.
    /// </summary>
    private protected override void Show(ChemicalEffectData data, float progress) { }
}

[Serializable]
public sealed class BulletBehaviour : CasterBehaviour<BulletData>, IBulletClip
{
    BulletEffect? bullet;

    public Scenode? DragFXScenode, DeathScenode, RayStartFXScenode, RayEndFXScenode, RayHitFXScenode;
    public Vector3 targetPos;

    private protected override Scenode? Template => DragFXScenode;

    /// <summary>
    /// Brings the bullet to the clip's progress when called from outside, since Show here does not.
    /// </summary>
    public void UpdateProgress() => Lead();

    /// <summary>
    /// Ends the effect before the clip does. The pause that comes later calls End again, which then
    /// finds no caster.
    /// </summary>
    public void DestroyBulletImmediate() => End();

    /// <summary>
    /// Clears the position, turn and scale that came with the template, so the bullet starts from a
    /// known state.
    /// </summary>
    private protected override void OnInitEffect(Scenode effect) => (effect.Transform.Position, effect.Transform.LocalEulerAngles, effect.Transform.LocalScale) = (default, default, Vector3.One);

    /// <summary>
    /// Sends the clip itself and leaves data and progress unused; a listener reaches the bullet
    /// through the playable.
    /// </summary>
    private protected override void Show(BulletData data, float progress)
    {
        bullet ??= new();
        bullet.playable = Self;
        Preview.MessageInvoke(bullet);
    }

    public override void Release()
    {
        base.Release();
        (DragFXScenode, RayStartFXScenode, RayEndFXScenode, RayHitFXScenode, targetPos) = (null, null, null, null, default);
    }
}

/// <summary>Draws a line from the attacker of a preview to the first who is struck. It stays where it was drawn, and moves in itself.</summary>
[Serializable]
public sealed class LineRendererBehaviour : CasterBehaviour<LineRendererData>
{
    public List<Scenode?> LineRangeDragFXScenodeList = [];
    public Scenode? LineDragFXScenode, StartDragFXScenode, EndFXScenode, BreakDragFXScenode;

    /// <summary>Which of the ranges; -1 for the usual line.</summary>
    public int CurIndex = -1;

    /// <summary>
    /// Null without both ends, so a cast never reaches OnInitEffect with nothing to draw between.
    /// An index outside the list gives null as well.
    /// </summary>
    private protected override Scenode? Template => Ends is null ? null : CurIndex == -1 ? LineDragFXScenode : LineRangeDragFXScenodeList.ElementAtOrDefault(CurIndex);

    (Vector3 From, Vector3 To)? Ends => data?.Share is { } line && Preview.Defenders is [{ } struck, ..]
        && EntityUtility.GetAttachmentTransform(Preview.Attacker, line.startAttach, false) is { } from && EntityUtility.GetAttachmentTransform(struck, line.endAttach, false) is { } to
        ? (from.Position + line.startOffset, to.Position + line.endOffset) : null;

    /// <summary>
    /// Reads the ends once, at the cast, and gives the same two points to each line control under
    /// the effect. An attachment at (0,1,0) with a startOffset of (0,0.5,0) starts the line at
    /// (0,1.5,0); the offset is added as it is, not turned with the attachment.
    /// </summary>
    private protected override void OnInitEffect(Scenode effect)
    {
        var (line, ends, points, lines) = (data!.Share, Ends!.Value, ZList<Vector3>.Rent(2), new List<ZEffectLineCtrl>());
        points.Add(ends.From);
        points.Add(ends.To);
        effect.GetComponentsInChildren(true, lines);
        foreach (var each in lines)
        {
            each.SetPointList(points);
            each.SetRadius(line.width);
            each.SetLineColor(line.color);
        }
        // Goes back to the pool only after the loop, since a returned list may be handed to
        // another user.
        ZList<Vector3>.Return(ref points!);
    }

    /// <summary>
    /// Moves the animation of the line on; the points are not set again, even if the actors move.
    /// </summary>
    private protected override void Show(LineRendererData data, float progress) => Lead();
}
