/*
 * Opens the character screen, lets something interrupt it and checks that the world is drawn as
 * before. Picture is taken before the screen opens, must differ while it is open, and must be
 * equal again at the end. Each case waits for its event to be over before that last comparison.
 */
extern alias server;

using Halvor.Rendering;
using Orvex;
using Orvex.ZGame;
using Orvex.ZUi;
using Quilmet.ZRpc;
using Zproto;

namespace Play.Tests.Screens;

/// <summary>The player looks at his character when something happens to it.</summary>
[Collection(nameof(RunningGame))]
public sealed class BrokenFigureTests : IDisposable
{
    readonly LocalWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Anonymous objects of one shape compare member by member, so two pictures are equal when all
    /// their values are.
    /// </summary>
    static object Picture => new
    {
        ZUnrealSceneMgr.Instance.IsUnrealSceneState, ZScriptableRenderer.Instance?.IsVirtualScene, Rim = ZCompositionAfterLightingPass.Instance?.RimLight, Mirrors = ZPlanarReflectionsRenderPass.IsRuntimeActive,
        Seen = CameraManager.Instance.MainCamera!.CullingMask, Effects = CameraManager.Instance.CurVolume!.Enabled,
    };

    [Theory]
    [InlineData("death")]
    [InlineData("teleport")]
    [InlineData("another land")]
    [InlineData("lost connection")]
    [InlineData("signing out")]
    public void The_world_is_seen_as_before(string how)
    {
        var player = world.SignIn("figure");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && ZEntityMgr.Instance.PlayerEnt?.Model is { Loaded: true });
        var before = Picture;
        Run("Z.UIMgr:Open('figure')");
        world.StepUntil(() => ZUnrealSceneMgr.Instance.IsUnrealSceneState);
        // Shows that the picture notices the open screen; without this the comparison at the end
        // would prove nothing.
        Assert.NotEqual(before, Picture);
        switch (how)
        {
            case "death":
                // Twice his full health makes sure of his death. The screen isn't closed by the
                // test here, so the death itself has to end the stage.
                player.Suffer(player, new(0, player.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
                world.Until(() => Walker.State == EActorState.ActorStateDead);
                world.Until(() => !ZUnrealSceneMgr.Instance.IsUnrealSceneState);
                world.Until(() => Walker.State == EActorState.ActorStateDefault);
                break;
            case "teleport":
                player.Teleport(new(380, 50, 434, 0));
                // His own height is put into the target, so only X and Z are compared.
                world.Until(() => (Walker.Place - new Vector3(380, Walker.Place.Y, 434)).Length < 1);
                Run("Z.UIMgr:Close('figure')");
                break;
            case "another land":
                player.Order(102);
                world.StepUntil(() => SceneMgr.Instance.SceneId == 102 && !SceneSwitchController.Instance.IsRunning);
                break;
            case "lost connection":
                ZRpcCtrl.Instance.Disconnect(ChannelType.World, false);
                // The test doesn't sign in again: the connection has to come back by itself.
                world.Until(() => ZRpcCtrl.Instance.IsConnected(ChannelType.World) && !SceneSwitchController.Instance.IsRunning);
                Run("Z.UIMgr:Close('figure')");
                break;
            case "signing out":
                world.SignOut();
                player = world.SignIn("figure");
                world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && ZEntityMgr.Instance.PlayerEnt?.Model is { Loaded: true });
                break;
        }
        // The last changes may take some frames, so the picture is asked for until it fits.
        world.StepUntil(() => before.Equals(Picture));

        static void Run(string script) => LuaClient.GetMainState().Run(script, "@test");
    }
}
