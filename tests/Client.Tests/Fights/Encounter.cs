extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Client.Tests;

/// <summary>The monsters of the village's land, and how a player comes to stand before one.</summary>
static class Encounter
{
    public const int Wolf = 40, Troll = 41, Golem = 42;

    public static Player SignIn(LocalWorld world)
    {
        // The server's time goes with the frames, the client's own with the clock on the wall.
        world.OnFrame = ZServerTime.Instance.ForceSyncServerTime;
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading);
        return player;
    }

    /// <summary>Stands before a monster, and sees it.</summary>
    public static (Fighter Monster, ZEntity Shown) Meet(LocalWorld world, Player player, int id)
    {
        var monster = Find(player, id);
        player.Teleport(monster.Place with { X = monster.Place.X + 1.8f, Dir = 270 });
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(monster.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true } && !StageMgr.Instance.IsLoading);
        return (monster, ZEntityMgr.Instance.GetEntity(monster.Uuid)!);
    }

    /// <summary>Dashes in a row have to wait, by the clock on the wall.</summary>
    public static bool CanDash => Walker.Character.GetAttr<int>(EAttrLocalType.EAttrRushCount) == 0;

    public static long HealthOf(ZEntity entity) => entity.GetAttr<long>(EAttrType.AttrHp);

    /// <param name="id">as the tables of the land call it</param>
    public static Fighter Find(Player player, int id) => player.Scene.Actors.OfType<Fighter>().Single(one => one is not Player && one.Id == id);

    /// <summary>Presses the left button again and again.</summary>
    public static Action Striking()
    {
        var frame = 0;
        return () =>
        {
            if (frame++ % 10 == 0)
                Input.Push(new(frame % 20 == 1 ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
        };
    }
}
