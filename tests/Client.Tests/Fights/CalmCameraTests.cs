/*
 * Plays fifteen seconds of a fight with the golem and records the widest step and turn of the main
 * camera between two neighbouring frames. The golem is moved before the player is brought to it,
 * so that they meet in the open. One callback, run while the world steps, strikes, renews
 * protection, works the dash key and measures; the limits are checked once it has ended.
 */
extern alias server;

using Orvex;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using static Client.Tests.Encounter;

namespace Client.Tests;

/// <summary>Blows, slams and dashes may shake the view a little; they neither move it at one go nor turn it.</summary>
[Collection(nameof(RunningGame))]
public sealed class CalmCameraTests(RunningGame game)
{
    const float Seconds = 15, DashEvery = 3;

    /// <summary>From one frame to the next, in metres and degrees. The fastest dash takes a quarter of it.</summary>
    const float Jump = 0.4f, Turn = 8;

    [Fact]
    public void The_view_stays_calm_in_a_fight()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        MoveGolemToMeadow(player);
        var (golem, shown) = Meet(world, player, Golem);
        var walker = new Walker(world);
        walker.Pass(1);

        var (view, strike) = (Camera.Main!.Transform, Striking());
        var (place, rotation, began, dashes, worst) = (view.Position, view.Rotation, Time.NowDouble, 0, (Way: 0f, Angle: 0f));
        world.StepUntil(() =>
        {
            strike();
            if (!player.IsProtected)
                player.AddBuff(Fighter.Protected, 1, null);
            var now = Time.NowDouble - began;
            // The key is down for the last 0.2 s of a period: held at 2.9 s, released at 3.0 s.
            // dashes counts key events, so an odd count means held, and an event goes out when
            // count and clock disagree.
            var isDown = now % DashEvery > DashEvery - 0.2f;
            if (isDown != dashes % 2 > 0)
                Input.Push(new(dashes++ % 2 == 0 ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)KeyCode.LeftShift, 0, 0));
            worst = (MathF.Max(worst.Way, Vector3.Distance(place, view.Position)), MathF.Max(worst.Angle, Quaternion.Angle(rotation, view.Rotation)));
            (place, rotation) = (view.Position, view.Rotation);
            return now > Seconds;
        });
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.LeftShift, 0, 0));
        // Had no blow landed, a calm view would prove nothing.
        Assert.True(HealthOf(shown) < golem.MaxHealth);
        Assert.InRange(worst.Way, 0, Jump);
        Assert.InRange(worst.Angle, 0, Turn);
    }

    /// <summary>Where no tree comes between.</summary>
    static void MoveGolemToMeadow(Player player)
    {
        var scene = player.Scene;
        // Find searches the scene's actors, so both are looked up before either is removed. The
        // new golem keeps its Id, by which Meet finds it.
        var (wolf, golem) = (Find(player, Wolf), Find(player, Golem));
        scene.Remove(wolf);
        scene.Remove(golem);
        scene.Add(new Monster(Golem, SceneTables.Monsters(scene.Id).Single(one => one.Id == Golem).TableId, wolf.Place, scene, new(1)));
    }
}
