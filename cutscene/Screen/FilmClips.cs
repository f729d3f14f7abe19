using System.Globalization;
using Magic;
using Orvex;
using Orvex.ZGame;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that show effects and films on the screen. The scripts do that: they hear when each begins and ends.

public sealed class CutsceneUIEffectTrack : TrackAssetEx<CutsceneUIEffectBehaviour>;

public sealed class CutsceneUIEffect : PlayableAssetEx<CutsceneUIEffectBehaviour>;

[Serializable]
public sealed class CutsceneUIEffectBehaviour : PlayableBehaviourEx
{
    public string? EffectAddress;

    /// <summary>Tells the same effect of two clips apart.</summary>
    string Key => string.Create(CultureInfo.InvariantCulture, $"{clip?.Start ?? 0}|{EffectAddress}");

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        if (!string.IsNullOrEmpty(EffectAddress))
            CallLuaBridge.SendEvent("PLAY_CUTSCENE_UIEFFECT", Key);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => CallLuaBridge.SendEvent("DESTORY_CUTSCENE_UIEFFECT", Key);
}

public sealed class PlayCGTrack : TrackAssetEx<PlayCGBehaviour>;

public sealed class PlayCG : PlayableAssetEx<PlayCGBehaviour>;

[Serializable]
public sealed class PlayCGBehaviour : PlayableBehaviourEx
{
    public PlayCGData Data = new();

    // A film that begins late goes on where the story is.
    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f) =>
        CallLuaBridge.SendEvent("OPEN_CUTSCENE_PLAY_CG", Data.VideoPath, (System.Action)(() => CallLuaBridge.SendEvent("SEEK_CUTSCENE_PLAY_CG", CurTime)));

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => CallLuaBridge.SendEvent("CLOSE_CUTSCENE_PLAY_CG");
}
