using Halvor.Rendering;
using Orvex;
using Orvex.ZAdare;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using Orvex.ZUi;
using VeltEngine;
using Zproto;

namespace Cutscene.Tests;

/// <summary>The scene that opens the second chapter, when something else takes the player away.</summary>
[Collection(nameof(RunningGame))]
public sealed class InterruptionTests
{
    const int Dusk = 2, Elder = 5, OtherLand = 102;

    static bool IsBlocked => ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Move) || ZIgnoreMgr.Instance.IsIgnoreBySource(EIgnoreType.UILayer, (int)EUiLayer.UILayerMain, (int)EIgnoreMaskSource.ECutScene);

    /// <param name="at">in each of the five shots</param>
    [Theory]
    [InlineData(3, true)]
    [InlineData(12, false)]
    [InlineData(20, true)]
    [InlineData(30, false)]
    [InlineData(35, true)]
    public void Nothing_stays_hidden_or_blocked(float at, bool signsOut)
    {
        var manager = CutsceneManager.Instance;
        using (var stage = new Stage(true).Player())
        {
            stage.Account!.Teleport(new(394, 48.3f, 443, 60));
            stage.Until(() => !SceneSwitchController.Instance.IsRunning && stage.Me.Model!.Loaded && ZEntityMgr.Instance.GetLevelEntity(EEntityType.EntNpc, Elder)?.Model?.Loaded == true);
            var playing = manager.PlayCutscene(new() { Id = Dusk }, false);
            stage.Until(() => playing.Status != VeltTaskStatus.Pending);
            var director = VeltObject.FindFirst<TimelineController>()!.director!;
            director.Time = at - 0.2;
            stage.Until(() => director.Time >= at);
            Assert.True(IsBlocked && stage.Me.InCutscene);
            if (!signsOut)
            {
                stage.Account.Order(OtherLand);
                stage.Until(() => stage.Account.Scene.Id == OtherLand && stage.Account.IsInScene && !SceneSwitchController.Instance.IsRunning);
                Assert.False(stage.Me.InCutscene || stage.Me.GetAttr<bool>(EAttrModelType.EModelRenderInvisible));
            }
        }
        Assert.False(IsBlocked || manager.HasCutscene || manager.InCutscene);
    }

    /// <param name="skips">or only pauses</param>
    /// <param name="isLate">the last second is played in any case</param>
    [Theory]
    [InlineData(12, true, false)]
    [InlineData(39.5, true, true)]
    [InlineData(12, false, false)]
    public void The_evening_leaves_the_world_as_it_was(double at, bool skips, bool isLate)
    {
        var manager = CutsceneManager.Instance;
        using var stage = new Stage(true).Player();
        stage.Account!.Teleport(new(394, 48.3f, 443, 60));
        stage.Until(() => !SceneSwitchController.Instance.IsRunning && stage.Me.Model!.Loaded && ZEntityMgr.Instance.GetLevelEntity(EEntityType.EntNpc, Elder)?.Model?.Loaded == true);
        stage.Pass(1);
        var hour = Land.GetCurWeatherTime24();
        var before = Look();
        var playing = manager.PlayCutscene(new() { Id = Dusk }, false);
        stage.Until(() => playing.Status != VeltTaskStatus.Pending);
        var controller = VeltObject.FindFirst<TimelineController>()!;
        controller.director!.Time = at - 0.2;
        stage.Until(() => controller.director.Time >= at);
        Assert.NotEqual(before, Look());
        if (skips)
        {
            manager.Skip(Dusk);
            Assert.Equal(!isLate, controller.IsSkiped);
        }
        else
        {
            manager.Pause(Dusk);
            stage.Pass(1);
            Assert.True(controller.IsPaused && IsBlocked);
            manager.Resume(Dusk);
            stage.Frames(2);
            controller.director.Time = 39;
        }
        stage.Until(() => !manager.HasCutscene);
        stage.Until(() => Look().Equals(before));

        (bool, bool, bool, int, ListenerUpdateType, bool, float, float, float) Look() => (IsBlocked, stage.Me.GetAttr<bool>(EAttrModelType.EModelRenderInvisible),
            SceneStaticObjectCollector.Instance.SceneObjectDict["tunnel of wind"].ActiveSelf, CameraManager.Instance.MainCamera!.CullingMask,
            ZAdareMgr.Instance.GetListenerCtrType(), MathF.Abs(MathF.IEEERemainder(Land.GetCurWeatherTime24() - hour, 24)) < 1, Land.GetPostFogVolume()!.fogMaxOpacity.Value, ZWindManager.instance!.Speed, Land.Transform.Find("weather")!.Scenode.GetComponent<Volume>()!.Weight);
    }

    static FarshoreEnvInterface Land => FarshoreEnvInterface.instance!;
}
