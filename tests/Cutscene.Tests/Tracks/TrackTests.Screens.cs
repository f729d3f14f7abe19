/*
 * Checks the tracks that are heard or shown in the cutscene's view: voices, music, subtitles,
 * images and films. Sounds are looked up among the sound engine's running posts, and the view is
 * asked through small Lua expressions that Ask wraps in a function.
 */
using Orvex;
using Orvex.ZAdare;
using Sonvex;

namespace Cutscene.Tests.Tracks;

partial class TrackTests
{
    /// <summary>
    /// Who_leaves_in_the_middle reads these rows with null for the stage, before there is one, so
    /// no reader here may touch its argument.
    /// </summary>
    static readonly Kind[] screens =
    [
        new(typeof(CutsceneVoiceTrack), stage => IsPlaying(Voice)),
        new(typeof(AudioEventTrack), stage => IsPlaying("BGM_Forest")),
        new(typeof(AudioListenerTrack), stage => ZAdareMgr.Instance.GetListenerCtrType()),
        new(typeof(SubtitleTrack), _ => IsShown("line")),
        new(typeof(CutsceneImageTrack), _ => IsShown("pictures[1]")),
        new(typeof(CutsceneUIEffectTrack), _ => Ask<bool>("Z.UIMgr.open.cutscene ~= nil and Z.UIMgr.open.cutscene.isReady and Z.UIMgr.open.cutscene.ui.eff_1.HasActiveEffectGo")),
        new(typeof(PlayCGTrack), _ => IsShown("film")),
    ];

    internal const string Voice = "Vo_Story";

    [Fact]
    public void The_story_waits_for_the_last_of_those_who_speak()
    {
        using var stage = new TrackStage();
        var track = Track<CutsceneVoiceTrack>(stage);
        var first = ((CutsceneVoice)track.Clips[0].Asset!).behaviour!;
        // This lives in the clip's asset and is set back below. With it the director has to wait
        // near the end of the last voice clip, at 2, until no voice sounds.
        first.EnablePause = true;
        try
        {
            stage.Add(track, 0.5, 2, new CutsceneVoice { behaviour = new() { VoiceEventName = "dusk_elder_1" } });
            stage.PassTo(TrackStage.Within);
            stage.Stage.Until(() => !IsPlaying(Voice));
            Assert.InRange(stage.Controller.director!.Time, 1.9, 2);
            stage.PassTo(TrackStage.After);
        }
        finally
        {
            first.EnablePause = false;
        }
    }

    static bool IsShown(string what) => Ask<bool>($"Z.UIMgr.open.cutscene ~= nil and Z.UIMgr.open.cutscene.{what} ~= nil");

    internal static void Run(string script) => LuaClient.GetMainState().Run(script, "@test");

    /// <summary>
    /// The question must be a single Lua expression. Each call defines the global function ask
    /// anew.
    /// </summary>
    internal static T? Ask<T>(string question)
    {
        Run($"function ask() return {question} end");
        using var ask = LuaClient.GetMainState().GetFunction("ask")!;
        return ask.Invoke<T>();
    }

    internal static bool IsPlaying(string sound) => SoundEngine.playing.Values.Any(post => post.Event == sound);
}
