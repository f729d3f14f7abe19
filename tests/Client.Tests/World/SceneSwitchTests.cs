using Orvex;
using Orvex.Streaming;
using Orvex.Streaming.Quarn;
using Orvex.ZGame;
using Orvex.ZGame.Pure;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class SceneSwitchTests(RunningGame game)
{
    [Fact]
    public void The_start_leads_to_the_scene_of_the_sign_in_and_signing_in_into_the_world()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        Assert.Equal((1, 0, EStageType.Login), (SceneMgr.Instance.SceneId, SceneMgr.Instance.ToSceneId, StageMgr.Instance.CurrentStage!.Stage));
        using (var world = new LocalWorld())
        {
            var player = world.SignIn("ada");
            world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading);
            Assert.Equal((1001, EStageType.Wild), (SceneMgr.Instance.SceneId, StageMgr.Instance.CurrentStage.Stage));
            Assert.True(TerrainsMgr.Instance.HasTerrainTiles && StreamingManager.Instance is { CanUpdate: true, ActiveScene: not null } && StreamingQuarnResourceCache.LoadedCount > 30);
            var entity = ZEntityMgr.Instance.PlayerEnt!;
            Assert.Equal((player.Uuid, new Vector3(player.Place.X, player.Place.Y, player.Place.Z)), (entity.Uuid, entity.PureComponents.Get<AttrPosComponent>().Value));
        }
        Assert.Equal((1, true), (SceneMgr.Instance.SceneId, ZEntityMgr.Instance.PlayerEnt == null));
    }
}
