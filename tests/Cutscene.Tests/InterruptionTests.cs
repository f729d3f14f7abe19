using Orvex;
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
}
