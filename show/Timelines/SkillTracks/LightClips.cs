/*
 * Holds the tracks, clips and behaviours for light on characters, a darkened scene, screen
 * effects, fixed lights and glowing legs. The first three go through VolumeClipBehaviour: they
 * write their record into a volume in OverrideVolume and pass their change to the preview in Tell.
 * The fixed light has no volume and only tells. The foot light handles its message itself, opening
 * it in Begin, filling it in Show and closing it in End.
 */
using Halvor.Rendering;
using Orvex.ZGame;

namespace Magic;

// Clips that light characters, darken the scene, or lay lines and flashes over it.

public sealed class CharacterLightTrack : PictureTrack<CharacterLightBehaviour>;

public sealed class CharacterLightClip : PlayableAssetEx<CharacterLightBehaviour>;

[Serializable]
public sealed class CharacterLightBehaviour : VolumeClipBehaviour<CharacterLightData, CharacterLightVolume, CharacterLightChange>
{
    /// <summary>
    /// The type of the volume and of the record picks the overload of Write, so a new kind of
    /// volume needs one of its own there.
    /// </summary>
    private protected override void OverrideVolume(CharacterLightVolume volume, CharacterLightData data, float progress) => VolumeValues.Write(volume, data, progress);

    private protected override void Tell(CharacterLightChange change) => Preview.MessageInvoke(change);
}

public sealed class DarkSceneColorTrack : PictureTrack<DarkSceneColorBehaviour>;

public sealed class DarkSceneColor : PlayableAssetEx<DarkSceneColorBehaviour>;

[Serializable]
public sealed class DarkSceneColorBehaviour : VolumeClipBehaviour<DarkSceneColorData, ZDarkSceneVolume, DarkSceneColorChange>
{
    private protected override void OverrideVolume(ZDarkSceneVolume volume, DarkSceneColorData data, float progress) => VolumeValues.Write(volume, data, progress);

    private protected override void Tell(DarkSceneColorChange change) => Preview.MessageInvoke(change);
}

public sealed class ScreenEffectTrack : PictureTrack<ScreenEffectBehaviour>;

public sealed class ScreenEffectClip : PlayableAssetEx<ScreenEffectBehaviour>;

[Serializable]
public sealed class ScreenEffectBehaviour : VolumeClipBehaviour<ScreenEffectData, ZScreenEffectVolume, ScreenEffectChange>
{
    private protected override void OverrideVolume(ZScreenEffectVolume volume, ScreenEffectData data, float progress) => VolumeValues.Write(volume, data, progress);

    private protected override void Tell(ScreenEffectChange change) => Preview.MessageInvoke(change);
}

public sealed class FixedLightTrack : TrackAssetEx<FixedLightBehaviour>;

public sealed class FixedLight : PlayableAssetEx<FixedLightBehaviour>;

/// <summary>
/// Names no volume type, so there is nothing to override and the change message is all that it
/// gives out.
/// </summary>
[Serializable]
public sealed class FixedLightBehaviour : PictureBehaviour<FixedLightData, FixedLightChange>
{
    private protected override void Tell(FixedLightChange change) => Preview.MessageInvoke(change);
}

public sealed class FootLightTrack : TrackAssetEx<FootLightBehaviour>;

public sealed class FootLightClip : PlayableAssetEx<FootLightBehaviour>;

/// <summary>Lets the legs of a preview's actor glow.</summary>
[Serializable]
public sealed class FootLightBehaviour : LastingBehaviour<FootLightData>
{
    FootLightChange? change;

    /// <summary>
    /// A new message for each play, since End closes the old one; kept, it would send the next play
    /// with IsOpen false.
    /// </summary>
    private protected override void Begin() => change = new() { IsOpen = true };

    /// <summary>
    /// Progress is not used: the values hold for the whole clip. Reading them again in each frame
    /// lets an edit of the record show while the clip plays.
    /// </summary>
    private protected override void Show(FootLightData data, float progress)
    {
        (change!.Power, change.Height, change.IsBreath) = (data.Share.Power, data.Share.Height, data.Share.IsBreath);
        Preview.MessageInvoke(change);
    }

    private protected override void End()
    {
        // Begin has run before any End, so the message exists. Only IsOpen changes; Power, Height
        // and IsBreath go out as the last Show left them.
        change!.IsOpen = false;
        Preview.MessageInvoke(change);
    }
}
