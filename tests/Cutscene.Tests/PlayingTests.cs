using Orvex.ZAdare;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene.Tests;

/// <summary>A cutscene of the content with the player and somebody else in it, and what is left of it.</summary>
[Collection(nameof(RunningGame))]
public sealed class PlayingTests : IDisposable
{
    const int Walk = 200;

    readonly Stage stage = new Stage().Player();
    readonly CutsceneManager manager = CutsceneManager.Instance;

    public PlayingTests()
    {
        stage.Until(() => stage.Me.Model!.Loaded);
        // Whoever stood here before is gone by then.
        stage.Frames(10);
    }

    public void Dispose()
    {
        manager.StopAllCutscenes();
        stage.Dispose();
    }

    bool Play(object? user = null, Action? onStop = null)
    {
        var playing = manager.PlayCutscene(new() { Id = Walk, User = user, OnStop = onStop, BeforeInit = controller => controller.Transform.Position = stage.Me.GetAttrGoPosition() }, false);
        stage.Until(() => playing.Status != VeltTaskStatus.Pending);
        return playing.GetAwaiter().GetResult();
    }

    bool IsHidden => stage.Me.GetAttr<bool>(EAttrModelType.EModelRenderInvisible);

    TimelineController Controller => VeltObject.FindFirst<TimelineController>()!;

    /// <summary>What a cutscene takes from the player, and has to give back.</summary>
    (int, bool, int, bool, ListenerUpdateType, Vector3, int, RigBlendStyle, bool) World() => (ZModelManager.Instance.ModelCount, IsHidden, stage.Me.Model!.GetAttrGoLayer(),
        stage.Me.InCutscene, ZAdareMgr.Instance.GetListenerCtrType(), ZAdareMgr.Instance.listenerHost.Transform.Position, CameraManager.Instance.MainCamera!.CullingMask, CameraManager.Instance.Brain!.m_DefaultBlend.m_Style, ZIgnoreMgr.Instance.IsIgnore(EIgnoreType.InputMask, 3));

    [Fact]
    public void Somebody_who_looks_like_the_player_acts_in_his_place_each_time_anew()
    {
        var before = World();
        for (var viewing = 0; viewing < 2; viewing++)
        {
            var heard = 0;
            Assert.True(Play(onStop: () => heard++));
            stage.Until(() => Controller.director!.Time > 1.5);
            Assert.True(Controller.TryGetActorModelData("演员_player", out var actor));
            Assert.Equal((before.Item1 + 2, true, true), (ZModelManager.Instance.ModelCount, stage.Me.InCutscene, manager.CameraInCutscene));
            Assert.Equal((true, 1), (IsHidden, ZModelHelper.GetAlpha(actor.Model, EModelRenderMask.BODY, false)));
            Assert.True((actor.Scenode!.Transform.Position - Controller.Transform.Position).Length < 4);
            stage.Until(() => !manager.HasCutscene);
            stage.Frames(2);
            Assert.Equal(1, heard);
            Assert.Equal(before, World());
        }
    }

    [Fact]
    public void Who_has_seen_enough_still_sees_the_last_second()
    {
        var before = World();
        Play();
        stage.Until(() => Controller.director!.Time > 0.5);
        manager.Pause(Walk);
        stage.Frames(5);
        var controller = Controller;
        Assert.True(controller.IsPaused && manager.IsRunning(Walk));
        Assert.Equal((DirectorState.Paused, true, false), (controller.CurState, controller.IsAssetValid, controller.IsStopped));
        manager.Skip(0);
        Assert.False(Controller.IsSkiped);
        manager.Resume(Walk);
        stage.Frames(2);
        manager.Skip(0);
        var (time, percent) = (Controller.SkipTime, Controller.SkipPercent);
        stage.Frames(2);
        Assert.True(Controller.director!.Time >= 3 && time < 1 && percent is > 10 and < 25);
        manager.Skip(0);
        Assert.Equal(time, Controller.SkipTime);
        stage.Until(() => !manager.HasCutscene);
        Assert.True(controller.IsStopped);
        stage.Frames(2);
        Assert.Equal(before, World());
    }

    /// <summary>Cutscenes of the first kind name nobody: one track moves whoever looks like the player, and things hang on his bones.</summary>
    [Fact]
    public void The_oldest_scenes_know_the_player_alone()
    {
        const string Point = "dp_head_point";
        var (before, move, hat) = (World(), default(TrackAsset), default(Transform));
        try
        {
            for (var viewing = 0; viewing < 2; viewing++)
            {
                var playing = manager.PlayCutscene(new() { Id = Walk, BeforeInit = controller =>
                {
                    controller.IsNew = false;
                    controller.Transform.Position = stage.Me.GetAttrGoPosition();
                    move = ((TimelineAsset)controller.director!.Asset!).OutputTracks.First(track => track.Name is "动作_player" or "character_animation");
                    move.Name = "character_animation";
                    // The object of the first viewing serves again.
                    if (controller.Transform.Find("character") is not null)
                        return;
                    var character = new Scenode("character").Transform;
                    character.SetParent(controller.Transform, false);
                    (hat = new Scenode(Point).Transform).SetParent(character, false);
                } }, false);
                stage.Until(() => playing.Status != VeltTaskStatus.Pending);
                stage.Until(() => Controller.director!.Time > 1.5);
                Assert.Equal((before.Item1 + 1, 0f), (ZModelManager.Instance.ModelCount, ZModelHelper.GetAlpha(stage.Me.Model, EModelRenderMask.BODY, false)));
                var body = (Controller.director!.GetBinding(move!) as Animator)!;
                Assert.Equal(Controller.Transform.Find("character"), body.Transform.Parent);
                Assert.InRange((hat!.Position - body.GetBone(HumanBone.Head)!.Position).Length, 0, 0.5f);
                stage.Until(() => !manager.HasCutscene);
                stage.Frames(2);
                Assert.Equal((before, 1f), (World(), ZModelHelper.GetAlpha(stage.Me.Model, EModelRenderMask.BODY, false)));
            }
        }
        finally
        {
            move?.Name = "动作_player";
        }
    }

    /// <summary>The timeline only names the move, as men make it.</summary>
    [Fact]
    public void Men_and_women_move_in_their_own_way_one_after_the_other()
    {
        var (wave, stored) = (default(AnimationTrackClip), default(AnimationClip));
        foreach (var (gender, move) in ((EModelGender, string)[])[(EModelGender.EF, "as_f_base_idle"), (EModelGender.EM, "as_m_base_idle"), (EModelGender.EF, "as_f_base_idle")])
            try
            {
                stage.Me.Model!.ModelGender = gender;
                var loading = manager.LoadCutsceneGo(new() { Id = Walk, BeforeInit = controller =>
                {
                    wave = ((TimelineAsset)controller.director!.Asset!).OutputTracks.First(track => track.Name == "动作_player").Clips[0].Asset as AnimationTrackClip;
                    (stored, wave!.Clip) = (wave.Clip, null);
                    controller.AnimClipBindingList.Add(new() { BindingKey = wave, EditorData = { Name = "as_m_base_idle" } });
                } });
                stage.Until(() => loading.Status != VeltTaskStatus.Pending);
                Assert.Equal(move, wave!.Clip?.Name);
                manager.StopCutscene(Walk, false);
                Assert.Null(wave.Clip);
            }
            finally
            {
                wave?.Clip = stored;
            }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(40)]
    public void Whenever_the_scene_is_left_nothing_of_it_stays(int frames)
    {
        var before = World();
        var playing = manager.PlayCutscene(new() { Id = Walk }, false);
        stage.Frames(frames);
        manager.StopAllCutscenes();
        stage.Until(() => playing.Status != VeltTaskStatus.Pending);
        stage.Frames(30);
        Assert.Equal(before, World());
        Assert.False(manager.HasCutscene);
        // The next viewing begins where the template stands.
        playing = manager.PlayCutscene(new() { Id = Walk }, false);
        stage.Until(() => playing.Status != VeltTaskStatus.Pending);
        Assert.Equal(Vector3.Zero, Controller.Transform.Position);
    }
}
