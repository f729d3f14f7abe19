using Cutscene.Tests.Tracks;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene.Tests;

/// <summary>Cutscenes that name what nobody has.</summary>
[Collection(nameof(RunningGame))]
public sealed class MissingTests : IDisposable
{
    const int Nobody = 987_654;

    readonly Stage stage = new Stage().Player();
    readonly CutsceneManager manager = CutsceneManager.Instance;

    public MissingTests() => stage.Until(() => stage.Me.Model!.Loaded);

    public void Dispose()
    {
        manager.StopAllCutscenes();
        stage.Dispose();
    }

    [Fact]
    public void Nobody_waits_for_a_number_that_no_cutscene_has()
    {
        var playing = manager.PlayCutscene(new() { Id = Nobody, OnStop = () => Assert.Fail("It never played.") }, false);
        stage.Until(() => playing.Status != VeltTaskStatus.Pending);
        Assert.False(playing.GetAwaiter().GetResult() || manager.HasCutscene);
    }

    /// <summary>Whoever does not come, is not heard or not seen: the others play on to the end.</summary>
    [Fact]
    public void What_is_missing_of_one_is_left_out()
    {
        var (undo, ended) = (new List<Action>(), false);
        try
        {
            var playing = manager.PlayCutscene(new() { Id = TrackStage.Row, OnStop = () => ended = true, BeforeInit = controller =>
            {
                controller.Transform.Position = stage.Me.GetAttrGoPosition();
                controller.ActorBindingList[1].ModelId = Nobody;
                var clips = ((TimelineAsset)controller.director!.Asset!).OutputTracks.SelectMany(track => track.Clips).Select(clip => clip.Asset).ToArray();
                Change(clips.OfType<CutsceneVoice>().First().behaviour!, voice => voice.VoiceEventName, (voice, name) => voice.VoiceEventName = name, "none");
                Change(clips.OfType<CutsceneImage>().First().behaviour!, picture => picture.ImageAddress, (picture, address) => picture.ImageAddress = address, "none");
                Change(clips.OfType<CutsceneUIEffect>().First().behaviour!, effect => effect.EffectAddress, (effect, address) => effect.EffectAddress = address, "none");
                Change(clips.OfType<SlowMotion>().First().behaviour!.Data, motion => motion.Speed, (motion, speed) => motion.Speed = speed, 0);
                Change(clips.OfType<DynamicLight>().First().behaviour!.Data, lamp => lamp.Period, (lamp, period) => lamp.Period = period, 0);
            } }, false);
            stage.Until(() => playing.Status != VeltTaskStatus.Pending);
            Assert.True(playing.GetAwaiter().GetResult());
            var controller = VeltObject.FindFirst<TimelineController>()!;
            Assert.True(controller.TryGetActorModelData("演员_player", out _) && !controller.TryGetActorModelData("演员_woman", out _));
            stage.Until(() => ended);
            Assert.False(manager.HasCutscene || manager.InCutscene);
        }
        finally
        {
            undo.ForEach(each => each());
        }

        void Change<T, V>(T clip, Func<T, V> get, Action<T, V> set, V value)
        {
            var before = get(clip);
            undo.Add(() => set(clip, before));
            set(clip, value);
        }
    }
}
