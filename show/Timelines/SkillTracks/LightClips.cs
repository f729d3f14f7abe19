using Halvor.Rendering;
using Orvex.ZGame;

namespace Magic;

// Clips that light characters, darken the scene, or lay lines and flashes over it.

public sealed class CharacterLightTrack : TrackAssetEx<CharacterLightBehaviour>;

public sealed class CharacterLightClip : PlayableAssetEx<CharacterLightBehaviour>;

[Serializable]
public sealed class CharacterLightBehaviour : VolumeClipBehaviour<CharacterLightData, CharacterLightVolume>
{
    private protected override void OverrideVolume(CharacterLightVolume volume, CharacterLightData data, float progress) => VolumeValues.Write(volume, data, progress);
}

public sealed class DarkSceneColorTrack : TrackAssetEx<DarkSceneColorBehaviour>;

public sealed class DarkSceneColor : PlayableAssetEx<DarkSceneColorBehaviour>;

[Serializable]
public sealed class DarkSceneColorBehaviour : VolumeClipBehaviour<DarkSceneColorData, ZDarkSceneVolume>
{
    private protected override void OverrideVolume(ZDarkSceneVolume volume, DarkSceneColorData data, float progress) => VolumeValues.Write(volume, data, progress);
}

public sealed class ScreenEffectTrack : TrackAssetEx<ScreenEffectBehaviour>;

public sealed class ScreenEffectClip : PlayableAssetEx<ScreenEffectBehaviour>;

[Serializable]
public sealed class ScreenEffectBehaviour : VolumeClipBehaviour<ScreenEffectData, ZScreenEffectVolume>
{
    private protected override void OverrideVolume(ZScreenEffectVolume volume, ScreenEffectData data, float progress) => VolumeValues.Write(volume, data, progress);
}
