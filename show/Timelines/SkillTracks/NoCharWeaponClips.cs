/*
 * Hangs two weapons of an actor on other mounts while a clip plays. The start of play notes where
 * each weapon hangs, each frame hangs it on the mount named by the record, and the pause hangs it
 * back. WeaponObj, WeaponObj2 and RoleObj therefore have to be set before play begins.
 */
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

// Clips that hang an actor's weapons elsewhere.

public sealed class NoCharWeaponCtrlTrack : TrackAssetEx<NoCharWeaponCtrlBehaviour>;

public sealed class NoCharWeaponCtrl : PlayableAssetEx<NoCharWeaponCtrlBehaviour>;

[Serializable]
public sealed class NoCharWeaponCtrlBehaviour : PlayableBehaviourEx
{
    WeaponCtrlOriginData? originRData, originLData;

    public NoCharWeaponControlData? data = new();

    /// <summary>The weapon of the right hand, that of the left one, and who holds them.</summary>
    [NonSerialized] public Scenode? WeaponObj, WeaponObj2, RoleObj;

    /// <summary>
    /// Must run before the first frame hangs anything, or the new mount would be remembered as the
    /// old one.
    /// </summary>
    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f) => (originRData, originLData) = (WeaponCtrlOriginData.Of(WeaponObj), WeaponCtrlOriginData.Of(WeaponObj2));

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        originRData?.Hang(WeaponObj, EntityUtility.GetAttachmentTransform(RoleObj, data?.Share.WeaponMountR, false));
        originLData?.Hang(WeaponObj2, EntityUtility.GetAttachmentTransform(RoleObj, data?.Share.WeaponMountL, false));
    }

    /// <summary>
    /// Forgetting the origins afterwards makes a second pause, or a frame after it, do nothing.
    /// </summary>
    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        originRData?.Hang(WeaponObj, originRData.weaponAttach);
        originLData?.Hang(WeaponObj2, originLData.weaponAttach);
        (originRData, originLData) = (null, null);
    }

    public override void Release()
    {
        (data, originRData, originLData, WeaponObj, WeaponObj2, RoleObj) = (null, null, null, null, null, null);
        base.Release();
    }
}
