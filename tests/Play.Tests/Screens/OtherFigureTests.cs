/*
 * Opens the figure view from the chat's look action and checks that the name on it is neither
 * empty nor the player's own. Steps wait for what the next one needs: the own model, somebody
 * near, a ready chat, a loaded figure.
 */
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace Play.Tests.Screens;

/// <summary>Somebody else is looked at.</summary>
[Collection(nameof(RunningGame))]
public sealed class OtherFigureTests : IDisposable
{
    readonly LocalWorld world = new(new() { Visitors = 8 });

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_nearest_player_stands_on_the_stage()
    {
        var player = world.SignIn("figure");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && ZEntityMgr.Instance.PlayerEnt?.Model is { Loaded: true });
        // With two characters in the list at least one is somebody else, whether or not the player
        // is counted.
        world.StepUntil(() => DamageDataMgr.GetNearEntityByType((int)EEntityType.EntChar).Count > 1);
        LuaClient.GetMainState().Run("Z.UIMgr:Open('chat')", "@test");
        world.StepUntil(() => Is("open.chat and open.chat.isReady"));
        LuaClient.GetMainState().Run("Z.UIMgr.open.chat:Act('look')", "@test");
        world.StepUntil(() => Is("open.figure and open.figure.model and open.figure.model.Loaded"));
        Assert.True(Is("open.figure.ui.lab_name.text ~= '' and open.figure.ui.lab_name.text ~= Z.ContainerMgr.CharSerialize.charBase.name"));
        LuaClient.GetMainState().Run("Z.UIMgr:Close('figure')", "@test");

        static bool Is(string condition)
        {
            // Defines the global function anew at each call, with the condition written into it.
            // The ending "and true or false" turns nil or an object into the boolean that Invoke
            // expects.
            LuaClient.GetMainState().Run($"function is_so() local open = Z.UIMgr.open return {condition} and true or false end", "@test");
            using var answer = LuaClient.GetMainState().GetFunction("is_so")!;
            return answer.Invoke<bool>();
        }
    }
}
