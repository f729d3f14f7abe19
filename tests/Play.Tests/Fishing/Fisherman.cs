/*
 * Plays the fishing game through key presses, reading its progress from the client's scripts. The
 * steps build on each other: TakeRod leads to "ready", Cast to "wait", Strike through "bite" to
 * "fight", and Land plays until the fight is over. Each method waits for the stage it leads to, so
 * the next may follow at once. Leave puts the rod away and waits for the ordinary state.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Fishing;

/// <summary>Fishes from the pier as the screen tells him to.</summary>
sealed class Fisherman(LocalWorld world)
{
    public const int Fish = 551;

    const int Number = 551;
    const KeyCode Pull = KeyCode.Space, Left = KeyCode.A, Right = KeyCode.D;

    /// <summary>
    /// Built from the entity number on the client's side, so it can be named before the entity is
    /// seen.
    /// </summary>
    public static readonly long Lake = ZEntity.EntIdToUuid(EEntityType.EntCollection, Number, isClient: true);

    readonly Walker walker = new(world) { Reach = 0.5f };

    /// <summary>As the scripts call it.</summary>
    public static string Stage => Eval<string>("return require('play.fishing').stage or ''")!;

    public static int Hooked => Eval<int>("return require('play.fishing').fish.FishId");

    /// <summary>The key lets him begin, and does not speak to somebody whom he has just passed.</summary>
    public static bool IsOffered => ZInteractionMgr.Instance.CheckInteractionUI(Lake, Fish)
        && Eval<long>("local deeds = require('play.deeds') return (deeds.buttons[deeds.chosen] or { uuid = 0 }).uuid") == Lake;

    /// <summary>
    /// The actor's state and the scripts' stage can change at different times, so both are asked.
    /// </summary>
    public static bool IsReady => Walker.State == EActorState.ActorStateFishing && Stage == "ready";

    public void TakeRod(server::VexorServer.World.Player player)
    {
        GoToPier(player);
        TakeRod();
    }

    /// <summary>Where he stands.</summary>
    public void TakeRod()
    {
        // He must stand on the pier already; the overload with a player brings him there first.
        world.Until(() => IsOffered);
        walker.Tap(KeyCode.F);
        world.Until(() => IsReady);
    }

    /// <summary>To where the key takes the rod.</summary>
    public void GoToPier(server::VexorServer.World.Player player)
    {
        player.Teleport(new(647.5f, 21, 369, 70));
        // The teleport may still be under way, so walking waits until he is near, the scene stands
        // and he is free to move.
        world.StepUntil(() => (Walker.Place - new Vector3(647.5f, 21, 369)).Length < 3 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        walker.GoTo(650.2f, 369.9f);
        world.Until(() => IsOffered);
    }

    public void Cast()
    {
        walker.Tap(Pull);
        world.Until(() => Stage == "wait");
    }

    public void Strike()
    {
        world.Until(() => Stage == "bite");
        walker.Tap(Pull);
        world.Until(() => Stage == "fight");
    }

    /// <summary>Follows the fish with the rod, and lets go before the line breaks.</summary>
    public void Land()
    {
        var isPulling = false;
        world.Until(() =>
        {
            // Tension is rounded down in the script, because a whole number is read here.
            var (tension, side) = (Eval<int>("return require('play.fishing').tension // 1"), Eval<int>("return require('play.fishing').fishSide"));
            // Two limits keep the key from flickering: at a tension of 60 he goes on pulling if he
            // was, but does not begin again until it falls below 50.
            isPulling = tension < (isPulling ? 75 : 50);
            Walker.Hold(Pull, isPulling);
            Walker.Hold(Left, side == (int)EFishingAreaPosType.Left);
            Walker.Hold(Right, side == (int)EFishingAreaPosType.Right);
            // The fight can end with a catch or a lost line; the caller has to look at Stage.
            return Stage != "fight";
        });
        // The last frame may have left keys down, which would otherwise act on whatever comes
        // next.
        Array.ForEach([Pull, Left, Right], key => Walker.Hold(key, false));
    }

    public void Hold(bool isPulling) => Walker.Hold(Pull, isPulling);

    public void Leave()
    {
        walker.Tap(KeyCode.X);
        world.Until(() => Walker.State == EActorState.ActorStateDefault && Stage == "");
    }
}
