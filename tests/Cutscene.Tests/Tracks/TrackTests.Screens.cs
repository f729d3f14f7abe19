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
        new(typeof(SubtitleTrack), _ => IsShown("line")),
        new(typeof(CutsceneImageTrack), _ => IsShown("pictures[1]")),
        new(typeof(CutsceneUIEffectTrack), _ => IsShown("effects[1]")),
        new(typeof(PlayCGTrack), _ => IsShown("film")),
    ];

    static bool IsShown(string what)
    {
        LuaClient.GetMainState().Run($"function isShown() local view = Z.UIMgr.open.cutscene return view ~= nil and view.isReady == true and view.{what} ~= nil end", "@test");
        using var ask = LuaClient.GetMainState().GetFunction("isShown")!;
        return ask.Invoke<bool>();
    }

    static bool IsPlaying(string sound) => SoundEngine.playing.Values.Any(post => post.Event == sound);
}
