/*
 * Casts the effect of a record on a body, places it at a mount, and plays its sound while the
 * director runs. CasterBehaviour calls Template, then OnInitEffect, which finds the mount that
 * UpdateEffect later follows. Show sends the dissolution of the frame and starts the sound once;
 * End destroys the effect and stops the sound. Subclasses swap the record, the body or the message
 * through Record, Bound and Tell. The generic form puts childData in the place of the plain
 * record.
 */
using Orvex.ZAdare;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

/// <summary>Shows an effect on the actor of a preview. In the game its record is played without a timeline.</summary>
[Serializable]
public class EffectBehaviour : CasterBehaviour<EffectData>, IEffectClip
{
    /// <summary>
    /// An attach must equal EyeName to mean the camera, but need only contain WeaponPart to be
    /// looked for on the weapons.
    /// </summary>
    const string EyeName = "MainCamera", WeaponPart = "_weapon_effect", RootName = "root_point";

    EffectChangeData? change;
    /// <summary>
    /// Set in OnInitEffect before the effect is placed; null if the mount was not found.
    /// </summary>
    Transform? attachnode;
    bool isPlaying;
    uint playingId;

    /// <summary>What the path of the record leads to.</summary>
    public Scenode? DragFXScenode;

    public Vector3 targetPos;

    /// <summary>Who has the effect; else the object that plays the timeline.</summary>
    [NonSerialized] public Scenode? BindObj;

    private protected sealed override MagicEffectBase MakeCaster() => new EffectCasterComponent();

    private protected virtual EffectData? Record => data;

    /// <summary>
    /// BindObj wins while it is alive, then the object of the director; null if neither is there.
    /// </summary>
    private protected virtual Scenode? Bound => BindObj && BindObj != null ? BindObj : director ? director!.Scenode : null;

    /// <summary>
    /// Gives no template without a record and a living body, which is why OnInitEffect may use both
    /// unchecked.
    /// </summary>
    private protected sealed override Scenode? Template => Record != null && Bound is { } body && body ? DragFXScenode : null;

    private protected sealed override float Speed => Record!.Share.speed;

    /// <summary>Effects beside a body grow with it; those on its bones do anyway.</summary>
    float Size => Record is { Share.bindBone: false, BaseShare.MotionWithScale: true } && Bound is { } body && body ? body.Transform.LocalScale.X : 1;

    private protected virtual bool HasSound => !string.IsNullOrEmpty(Record!.Share.SoundFx);

    protected sealed override bool RunInGame() => false;

    /// <summary>
    /// Show does not call this; it is for whoever drives the effect. An effect on a bone follows by
    /// its parent, so only one with bindPosition and no bone is moved here. With a mount at (5,0,0)
    /// that is not turned, an offset of (1,0,0) and a Size of 2, it lands at (7,0,0).
    /// </summary>
    public virtual void UpdateEffect()
    {
        if (FXObject is not { } effect || !effect)
            return;
        if (Record!.Share is { bindBone: false, bindPosition: true } share && attachnode is { } mount && mount)
            effect.Transform.Position = mount.Position + mount.Rotation * (share.offset * Size);
        Lead();
    }

    /// <summary>
    /// The mount must be found first, since FindTurn reads it, and the parent set before the local
    /// values, which are relative to it. Without a parent they count as world values, so the origin
    /// and turn are worked in by hand.
    /// </summary>
    private protected sealed override void OnInitEffect(Scenode effect)
    {
        var (record, body, place) = (Record!, Bound!, effect.Transform);
        var (share, size) = (record.Share, Size);
        attachnode = FindMount(record, body);
        place.SetParent(share.bindBone ? attachnode : null, false);
        place.LocalPosition = share.bindBone ? share.offset : FindOrigin(record) + FindTurn(share, body) * (share.offset * size);
        (place.LocalEulerAngles, place.LocalScale) = (share.rotate, share.scale * size);
    }

    private protected sealed override void Show(EffectData data, float progress)
    {
        // Sends null when dissolution is off, so that the listener is told so in each frame.
        Tell(Record!.Share.dissolutionData is { isEnabled: true } edge ? new() { colour = edge.colour, power = edge.power * edge.powerCurve.At(progress) } : null);
        // Who only looks for a moment hears nothing.
        if (isPlaying || !HasSound || director!.State != DirectorState.Playing)
            return;
        // Set once per play and cleared in End, so later frames do not start the sound again.
        isPlaying = true;
        playingId = ZAdareMgr.Instance.PlayPreparedSound(Record.Share.SoundFx!, null);
    }

    private protected virtual void Tell(DissolutionChangeData? dissolution)
    {
        change ??= new();
        (change.playable, change.dissolution) = (Self, dissolution);
        Preview.MessageInvoke(change);
    }

    private protected sealed override void End()
    {
        // The effect goes first; the sound is stopped only if an id was given, with a fade of 0 if
        // the record is gone.
        base.End();
        if (playingId != 0)
            ZAdareMgr.Instance.StopPlayingEvent(playingId, Record?.Share.SoundFxFade ?? 0);
        (isPlaying, playingId) = (false, 0);
    }

    static Transform? FindMount(EffectData record, Scenode body)
    {
        if (record.attach == EyeName)
            return Camera.Main?.Transform;
        if (record.attach?.Contains(WeaponPart) != true)
            return EntityUtility.GetAttachmentTransform(body, record.attach, (record.BaseShare.modelBelongFlags & EModelBelongFlags.ERideModel) != 0);
        // leftWeapon only decides which weapon is asked first; the other is tried if the first
        // lacks the attachment.
        var (first, second) = record.Share.leftWeapon ? (Preview.SecondWeapon, Preview.Weapon) : (Preview.Weapon, Preview.SecondWeapon);
        return EntityUtility.GetAttachmentTransform(first, record.attach, false) ?? EntityUtility.GetAttachmentTransform(second, record.attach, false);
    }

    /// <summary>Where the actor was when the clip began.</summary>
    Vector3 FindOrigin(EffectData record)
    {
        if (record.attach == EyeName)
            return Camera.Main?.Transform.Position ?? default;
        // Samples the path at the clip's start, not at the current time: a clip that starts at 1.5
        // seconds reads the curves at 1.5 in whatever frame it is cast. Without a path the origin
        // is zero.
        var time = (float)(clip?.Start ?? 0);
        return Preview.ActionSampleData is { } way ? new(way.curvePosX.Evaluate(time), way.curvePosY.Evaluate(time), way.curvePosZ.Evaluate(time)) : default;
    }

    /// <summary>
    /// Turns with the mount if bindPosition is set, else with the root point of the body; no turn
    /// if that transform is missing.
    /// </summary>
    Quaternion FindTurn(EffectDataShare share, Scenode body) =>
        (share.bindPosition ? attachnode : EntityUtility.GetAttachmentTransform(body, RootName, false))?.Rotation ?? Quaternion.Identity;
}

/// <summary>One whose record tells more, which stands in the clip instead of the plain one.</summary>
[Serializable]
public class EffectBehaviour<TChild> : EffectBehaviour where TChild : EffectData, new()
{
    public TChild? childData = new();

    /// <summary>
    /// The base methods all read Record and so work on childData, but LastingBehaviour still wants
    /// data to be set before it calls Show.
    /// </summary>
    private protected sealed override EffectData? Record => childData;
}
