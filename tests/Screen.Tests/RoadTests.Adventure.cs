extern alias server;

using Client.Tests;
using Engine.Tests;
using Orvex;
using Orvex.Core;
using Orvex.Hud;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZUi;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using static Client.Tests.Views;

namespace Screen.Tests;

public sealed partial class RoadTests
{
    const int Golem = 42, Wish = 101, Talk = 1;

    static readonly long elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);

    /// <summary>What stands on the screen when somebody talks, finds the way, fights, and looks at the own character.</summary>
    [Fact]
    public void Through_an_adventure()
    {
        QualityGradeSetting.QualityGrade = EQualityGrade.ELow;
        LocalUserDataManager.SetBoolByLua(0, "KEYS_SHOWN", true);
        using var world = new LocalWorld(new() { Clock = new SteppedClock(noon) }) { Frame = 0.05f, OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var walker = new Walker(world) { Reach = 1 };
        GameContext.ServerAddr = $"127.0.0.1:{world.Server.GatewayPort}";
        world.StepUntil(() => Exists("sign_in/box/enter"));
        UiDriver.Click(Find<ZSdftInputField>("sign_in/box/name"));
        UiDriver.Type("Ida");
        UiDriver.Key(KeyCode.Return);
        world.StepUntil(() => Exists("quest_card") && Walker.State == EActorState.ActorStateDefault && !SceneSwitchController.Instance.IsRunning);
        var player = world.Server.Players.Single();

        walker.GoTo(396, 445.5f);
        world.StepUntil(() => ZInteractionMgr.Instance.CheckInteractionUI(elder, Talk));
        walker.Tap(KeyCode.F);
        world.StepUntil(() => Exists("talk") && EPFlowManager.Instance.IsRunning(Wish));
        Picture("talk", 3);
        world.StepUntil(() =>
        {
            walker.Tap(KeyCode.F);
            return !EPFlowManager.Instance.IsLoadingOrRunning(Wish);
        });
        world.StepUntil(() => Walker.State == EActorState.ActorStateDefault && player.Data.QuestList.QuestMap.Count == 1);

        walker.Tap(KeyCode.M);
        world.StepUntil(() => Exists("map"));
        Picture("map", 3);
        walker.Tap(KeyCode.M);

        foreach (var (name, id) in new[] { ("fight", Wolf), ("golem", Golem) })
        {
            var enemy = player.Scene.Actors.OfType<Fighter>().Single(one => one is not Player && one.Id == id);
            player.AddBuff(Fighter.Protected, 1, null);
            player.Teleport(enemy.Place with { X = enemy.Place.X + 1.8f, Dir = 270 });
            world.StepUntil(() => ZEntityMgr.Instance.GetEntity(enemy.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true } && !SceneSwitchController.Instance.IsRunning);
            walker.Look(270, 12);
            var frame = 0;
            world.StepUntil(() =>
            {
                if (frame++ % 10 == 0)
                    Input.Push(new(frame % 20 == 1 ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
                return enemy.Health < enemy.MaxHealth && HudNumberRender.Instance.Count > 0;
            });
            Picture(name, 0.2f);
            Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        }

        player.Teleport(player.Scene.Born);
        world.StepUntil(() => Walker.State == EActorState.ActorStateDefault && !SceneSwitchController.Instance.IsRunning);
        walker.Tap(KeyCode.C);
        world.StepUntil(() => Exists("figure"));
        Picture("figure", 3);

        void Picture(string name, float rest)
        {
            walker.Pass(rest);
            StoredPicture.CheckRoughly($"adventure_{name}", FrameTarget.Texture);
        }
    }
}
