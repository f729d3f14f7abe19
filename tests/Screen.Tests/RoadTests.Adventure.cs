/*
 * Plays the sample story on a local server and holds five moments of it against stored pictures.
 * Adventure calls back at each stop with its name; the clock is first moved to the next noon, then
 * the stop goes to Look, LookAt or Meet, and the figure view follows when the story is over. All
 * of these end in Check, which brings the scene to rest, compares it and makes the world blind
 * again. They share the world, whose frame length and blindness they change as they go.
 */
extern alias server;

using Engine.Tests;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using Orvex.ZUi;
using Play.Tests.Quests;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using static Client.Tests.Views;
using Monster = server::VexorServer.Fights.Monster;

namespace Screen.Tests;

public sealed partial class RoadTests
{
    /// <summary>A day has 48 minutes.</summary>
    static readonly DateTimeOffset noon = new(2027, 1, 1, 0, 24, 0, TimeSpan.Zero);

    /// <summary>
    /// Noon plus a multiple of DayMinutes is noon again, so the hour is the same at each stop.
    /// </summary>
    const int Golem = 42, DayMinutes = 48, Tries = 8;
    const float Frame = 0.02f, SlowFrame = 0.1f;

    /// <summary>How much may differ where enemies move.</summary>
    const double Restless = 0.16;

    /// <summary>The whole sample story, and five looks at it: the elder's words, the map, the wolf, the golem and the own character. The way between them is not drawn.</summary>
    [Fact]
    public void Through_an_adventure()
    {
        QualityGradeSetting.QualityGrade = EQualityGrade.ELow;
        LocalUserDataManager.SetBoolByLua(0, "KEYS_SHOWN", true);
        var clock = new SteppedClock(noon);
        using var world = new LocalWorld(new() { Clock = clock }) { Frame = Frame, IsBlind = true };
        var walker = new Walker(world);
        GameContext.ServerAddr = $"127.0.0.1:{world.Server.GatewayPort}";
        world.StepUntil(() => Exists("sign_in/box/enter"));
        UiDriver.Click(Find<ZSdftInputField>("sign_in/box/name"));
        UiDriver.Type("Ida");
        UiDriver.Key(KeyCode.Return);
        world.StepUntil(() => world.Server.Players.Any(player => player.IsInScene) && !SceneSwitchController.Instance.IsRunning && Walker.State == Zproto.EActorState.ActorStateDefault);
        var player = world.Server.Players.Single();
        var days = 0;
        new Adventure(world, player, stop =>
        {
            // The first stop is at 0:24 plus 48 minutes, which is 1:12, and the second at 2:00, so
            // the clock moves only forward.
            clock.SkipTo(noon.AddMinutes(++days * DayMinutes));
            ZServerTime.Instance.ForceSyncServerTime();
            if (stop == "talk")
                Look(stop, () => Exists("talk"));
            else if (stop == "way")
                LookAt("map", KeyCode.M);
            else
                Meet(stop, player);
        }).Play();
        LookAt("figure", KeyCode.C);

        void LookAt(string view, KeyCode key)
        {
            world.Until(() => !Exists("tips"));
            walker.Pass(0.2f);
            walker.Tap(key);
            Look(view, () => Exists(view));
            walker.Tap(key);
            world.Until(() => !Exists(view));
        }

        void Look(string name, Func<bool> isThere)
        {
            world.Until(isThere);
            world.Frame = SlowFrame;
            Check(name, () => walker.Settle(1.5f));
            world.Frame = Frame;
        }

        // The scene is prepared once before the comparison and again in each retry. The callback
        // returns true seven times and false at the eighth, so Tries bounds the attempts.
        void Check(string name, Action again, double mostDifferent = 0.04)
        {
            var tries = Tries;
            again();
            StoredPicture.CheckParts($"adventure_{name}", FrameTarget.Texture, mostDifferent, () =>
            {
                again();
                return --tries > 0;
            });
            world.IsBlind = true;
        }

        // The enemy begins anew where it has its home, and is drawn before it goes anywhere.
        void Meet(string name, Player player)
        {
            var (scene, distance) = (player.Scene, name == "golem" ? 4 : 2);
            var enemy = scene.Actors.OfType<Monster>().Single(one => one.Id == (name == "golem" ? Golem : Wolf));
            Check(name, () =>
            {
                world.IsBlind = true;
                // The player's place is reckoned from the enemy's, so the enemy is put back first.
                // It is put back again below, as it may have moved while the second passed.
                BeginAnew();
                player.AddBuff(Fighter.Protected, 1, null);
                player.Teleport(enemy.Place with { X = enemy.Place.X + distance, Dir = 270 });
                Wait();
                walker.Look(300, 12);
                walker.Pass(1);
                BeginAnew();
                Wait();
                // A fight turns the camera a little.
                walker.Look(300, 12);
                walker.Settle(0.1f);
            }, Restless);

            // An enemy that has no entity or model yet gives null, which fails the pattern, so the
            // wait goes on until its animations are loaded.
            void Wait() => world.Until(() => !SceneSwitchController.Instance.IsRunning && ZEntityMgr.Instance.GetEntity(enemy.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true });

            void BeginAnew()
            {
                scene.Remove(enemy);
                enemy.Return();
            }
        }
    }
}
