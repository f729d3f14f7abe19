/*
 * Moves weapons to other mounts while a clip plays and puts them back when it ends.
 * WeaponCtrlBehaviour does this through messages to Preview, while NoCharWeaponCtrlBehaviour
 * places the weapons itself: those its track has bound from an actor, or else those of Preview.
 * Both note in Begin how the weapon of each hand hung, and Show and End build on that, so Begin
 * has to come first.
 */
using Cutscene;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips that hang weapons elsewhere.

public sealed class WeaponCtrlTrack : TrackAssetEx<WeaponCtrlBehaviour>;
public sealed class WeaponCtrl : PlayableAssetEx<WeaponCtrlBehaviour>;

public sealed class NoCharWeaponCtrlTrack : TrackAssetEx<NoCharWeaponCtrlBehaviour>, ISecondBindable
{
    public void Bind(ITrackBindHandler handler)
    {
        // Without a model for the group's name the clips keep their fields as they are; if those
        // are empty, they act on the weapons of Preview.
        if (!handler.TryGetActorModelData(Group?.Name, out var actor))
            return;
        foreach (var clip in Clips)
            if (clip.Asset is NoCharWeaponCtrl { behaviour: { } weapons })
                (weapons.RoleObj, weapons.WeaponObj, weapons.WeaponObj2) = (actor.Scenode, Weapon(EAttrModelType.EModelCMountWeaponR), Weapon(EAttrModelType.EModelCMountWeaponL));

        // Null when the model, its mounts or a ZModelScenode in that hand is lacking. The other
        // hand is bound all the same.
        Scenode? Weapon(EAttrModelType hand) => (actor.Model?.MountComp?.GetModelScenode(hand) as ZModelScenode)?.UGo;
    }
}

public sealed class NoCharWeaponCtrl : PlayableAssetEx<NoCharWeaponCtrlBehaviour>;

public sealed class BowstringCtrlTrack : TrackAssetEx<BowstringCtrlBehavior>;
public sealed class BowstringCtrl : PlayableAssetEx<BowstringCtrlBehavior>;

[Serializable]
public sealed class BowstringCtrlBehavior : RecordBehaviour<BowstringData>;

/// <summary>Hangs the weapons of a preview where they are in a fight.</summary>
[Serializable]
public sealed class WeaponCtrlBehaviour : LastingBehaviour<WeaponControlData>
{
    /// <summary>Of the two mounts of each hand, the one in a fight.</summary>
    const int Fighting = 1;

    WeaponCtrlOriginData? originRData, originLData;
    /// <summary>
    /// One message object serves both hands in turn, so Place sets its fields anew before each
    /// MessageInvoke.
    /// </summary>
    WeaponCtrlData? change;

    /// <summary>How the weapons of both hands move meanwhile.</summary>
    public AnimationClip? fIdleClipR, fIdleClipL;

    /// <summary>How they move afterwards.</summary>
    public AnimationClip? idleClipR, idleClipL;

    private protected override void Begin() => (originRData, originLData, change) = (Preview.GetWeaponCtrlOriginData(false), Preview.GetWeaponCtrlOriginData(true), new());

    private protected override void Show(WeaponControlData data, float progress)
    {
        Place(false, data.Share.WeaponMountR, data.Share.WeaponMountOffsetR, data.Share.WeaponMountRotR, fIdleClipR);
        Place(true, data.Share.WeaponMountL, data.Share.WeaponMountOffsetL, data.Share.WeaponMountRotL, fIdleClipL);
    }

    private protected override void End()
    {
        PutBack(originRData, idleClipR);
        PutBack(originLData, idleClipL);

        static void PutBack(WeaponCtrlOriginData? origin, AnimationClip? idle)
        {
            if (origin == null)
                return;
            // The clip for afterwards replaces the one in the record, so Preview gets it together
            // with the old mount.
            origin.weaponIdle = idle;
            Preview.ResetWeaponCtrlDataChanged(origin);
        }
    }

    public override void Release()
    {
        base.Release();
        (originRData, originLData) = (null, null);
    }

    void Place(bool isSecond, List<string>? mounts, List<float>? offsets, List<float>? turns, AnimationClip? idle)
    {
        // A null list, or one with fewer than two mounts, has none for a fight, and the hand is
        // left alone.
        if (mounts?.Count is not > Fighting)
            return;
        (change!.isSecond, change.weaponAttach, change.weaponIdle) = (isSecond, mounts[Fighting], idle);
        (change.offset, change.eulerAngle) = (At(offsets), At(turns));
        Preview.MessageInvoke(change, (float)CurTime);
    }

    static Vector3 At(List<float>? values) => new(At(values, 0), At(values, 1), At(values, 2));

    /// <summary>
    /// The lists hold three numbers for each mount, one mount after the other, so the second has
    /// indices 3 to 5. Axis 2 reads values[5], which takes at least six numbers; a missing number
    /// or list counts as 0.
    /// </summary>
    static float At(List<float>? values, int axis) => Fighting * 3 + axis < values?.Count ? values[Fighting * 3 + axis] : 0;
}

/// <summary>Hangs the weapons of an actor at other points, or those of a preview.</summary>
[Serializable]
public sealed class NoCharWeaponCtrlBehaviour : LastingBehaviour<NoCharWeaponControlData>
{
    WeaponCtrlOriginData? originRData, originLData;

    /// <summary>The weapon of the right hand, that of the left one, and who holds them.</summary>
    [NonSerialized] public Scenode? WeaponObj, WeaponObj2, RoleObj;

    /// <summary>
    /// One weapon is enough, and then both hands go by the bound fields: with just a right one,
    /// Left is null, not the second weapon of Preview, and that hand is skipped.
    /// </summary>
    bool IsBound => WeaponObj && WeaponObj != null || WeaponObj2 && WeaponObj2 != null;
    Scenode? Right => IsBound ? WeaponObj : Preview.Weapon;
    Scenode? Left => IsBound ? WeaponObj2 : Preview.SecondWeapon;
    Scenode? Holder => IsBound ? RoleObj : Preview.Attacker;

    /// <summary>
    /// Show and End look the weapons up again, so the binding must not change in between, or one
    /// weapon would get the placing of another.
    /// </summary>
    private protected override void Begin() => (originRData, originLData) = (WeaponCtrlOriginData.Of(Right), WeaponCtrlOriginData.Of(Left));

    private protected override void Show(NoCharWeaponControlData data, float progress)
    {
        originRData?.Hang(Right, EntityUtility.GetAttachmentTransform(Holder, data.Share.WeaponMountR, false));
        originLData?.Hang(Left, EntityUtility.GetAttachmentTransform(Holder, data.Share.WeaponMountL, false));
    }

    private protected override void End()
    {
        originRData?.PutBack(Right);
        originLData?.PutBack(Left);
    }

    public override void Release()
    {
        // The binding goes too, so from here on the clip falls back to Preview until the track
        // binds it again.
        base.Release();
        (originRData, originLData, WeaponObj, WeaponObj2, RoleObj) = (null, null, null, null, null);
    }
}
