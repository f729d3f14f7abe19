using Orvex;
using Orvex.ZAdare;
using Sonvex;

namespace Cutscene.Tests.Tracks;

partial class TrackTests
{
    static readonly Kind[] screens =
    [
        new(typeof(CutsceneVoiceTrack), stage => IsPlaying("Vo_Story")),
        new(typeof(AudioEventTrack), stage => IsPlaying("BGM_Forest")),
        new(typeof(AudioListenerTrack), stage => ZAdareMgr.Instance.GetListenerCtrType()),
        new(typeof(SubtitleTrack), stage => 0),
        new(typeof(CutsceneImageTrack), stage => 0),
        new(typeof(CutsceneUIEffectTrack), stage => 0),
        new(typeof(PlayCGTrack), stage => 0),
    ];

    static bool IsPlaying(string sound) => SoundEngine.playing.Values.Any(post => post.Event == sound);
}
