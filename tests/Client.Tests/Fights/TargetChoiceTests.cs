/*
 * Checks whom the client picks as target among three monsters, and that a blow turns the character
 * to that one. The player is moved to open ground and looks along angle 0, then Move replaces
 * three monsters of the scene by new ones at chosen angles and distances. When the near one and
 * the one behind are removed, the choice must pass to the far one.
 */
extern alias server;

using Orvex;
using Orvex.Streaming;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using static Client.Tests.Encounter;

namespace Client.Tests;

/// <summary>Among several, the player means the nearest whom he sees.</summary>
[Collection(nameof(RunningGame))]
public sealed class TargetChoiceTests(RunningGame game)
{
    /// <summary>
    /// Degrees off the line of sight: enough that the turn towards the target can be measured, yet
    /// still ahead.
    /// </summary>
    const float Aside = 40;
    /// <summary>
    /// Added to a monster's id to give the new one a number apart from the old: id 5 becomes 9005.
    /// </summary>
    const int Newcomers = 9000;

    [Fact]
    public void The_nearest_ahead_is_chosen_and_blows_turn_to_it()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        // The land rises there: who is put into it falls through.
        var home = Find(player, Wolf).Place;
        player.Teleport(home with { X = home.X + 15, Y = home.Y + 2 });
        var walker = new Walker(world);
        walker.Pass(0.5f);
        world.StepUntil(() => StreamingManager.Instance.Ready && !StageMgr.Instance.IsLoading);
        world.Until(() => Walker.State == EActorState.ActorStateDefault);
        // Move counts its angles from the world's forward direction, so the view has to point
        // there as well.
        walker.Look(0, 20);
        // Nobody pushes him away while bodies load.
        world.OnFrame += () =>
        {
            if (!player.IsProtected)
                player.AddBuff(Fighter.Protected, 1, null);
        };

        var here = player.Place;
        // The near one wins at 4 although it stands aside, over the far one at 9 straight ahead.
        // The one behind is at 8, closer than the far one, so distance alone would rank it second.
        var (near, far, behind) = (Move(Wolf, Aside, 4), Move(Troll, 0, 9), Move(Golem, 180, 8));
        world.StepUntil(() => new[] { near, far, behind }.All(one => ZEntityMgr.Instance.GetEntity(one.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true }));
        world.Until(() => Walker.Character.GetAttrTargetId() == near.Uuid);

        Input.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
        world.Until(() => Walker.State == EActorState.ActorStateSkill);
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        // The angle starts at about 40 degrees and must fall below 5 within a second.
        world.Until(() => Off(near) < 5, 1);

        world.Until(() => Walker.State == EActorState.ActorStateDefault);
        // He may have come round to the front by now.
        player.Scene.Remove(behind);
        player.Scene.Remove(near);
        world.Until(() => Walker.Character.GetAttrTargetId() == far.Uuid);

        Monster Move(int id, float angle, float distance)
        {
            // Angle 180 and distance 8 give an X of 0 and a Z of -8. Height is taken from the
            // player's place.
            var way = Quaternion.Euler(0, angle, 0) * Vector3.Forward * distance;
            player.Scene.Remove(Find(player, id));
            // Who only leapt there would be seen late.
            var monster = new Monster(Newcomers + id, SceneTables.Monsters(player.Scene.Id).Single(one => one.Id == id).TableId, here with { X = here.X + way.X, Z = here.Z + way.Z }, player.Scene, new(1));
            monster.Set(server::Zproto.EAttrType.AttrTableUid, 0);
            player.Scene.Add(monster);
            return monster;
        }

        // Heights are set to 0 first, so that a slope between the two does not count as an angle.
        static float Off(Monster monster)
        {
            var way = ZEntityMgr.Instance.GetEntity(monster.Uuid)!.GetLocalAttrVirtualPos() - Walker.Place;
            return Vector3.Angle(new(way.X, 0, way.Z), Walker.Character.GetLocalAttrVirtualRot() * Vector3.Forward);
        }
    }
}
