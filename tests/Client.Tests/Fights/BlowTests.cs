/*
 * Plays fights in the running game against a local server and compares what the server holds with
 * what the client shows. Each test waits for loading to end, makes its own world, signs in and
 * mostly meets one monster, which Meet returns as a pair of server object and client entity. Input
 * events drive the player, and waits step the world until a state appears. Since input is shared,
 * a key pushed down normally gets its release in the same test.
 */
extern alias server;

using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using server::VexorServer.Fights;
using VeltEngine;
using Zproto;
using static Client.Tests.Encounter;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class BlowTests(RunningGame game)
{
    [Theory]
    [InlineData(Wolf), InlineData(Troll), InlineData(Golem)]
    public void Monsters_fall_to_the_sword(int id)
    {
        // The game outlives the single test, so a scene may still be loading from before.
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        var (monster, shown) = Meet(world, player, id);
        Assert.Equal(monster.MaxHealth, HealthOf(shown));

        var frame = 0;
        Drop? loot = null;
        world.StepUntil(() =>
        {
            // Keeps the first drop found, because the steps below need the same object even after
            // it has left the scene.
            loot ??= player.Scene.Actors.OfType<Drop>().FirstOrDefault();
            // Who fights badly would fall himself at times.
            if (frame % 100 == 0)
                player.AddBuff(Fighter.Protected, 1, null);
            // Toggles the button every ten frames: at frame 0 the counter becomes 1 and the button
            // goes down, at 10 it becomes 11 and the button goes up, at 20 it becomes 21 and it
            // goes down again.
            if (frame++ % 10 == 0)
                Input.Push(new(frame % 20 == 1 ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
            return monster.IsDead && loot != null;
        });
        // The loop can end in the middle of a press.
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        // Eight away from where it fell, the player doesn't take the loot before the client has
        // shown it.
        player.Teleport(monster.Place with { X = monster.Place.X + 8 });
        world.StepUntil(() => shown.StateMachine.CurrentState == EActorState.ActorStateDead && HealthOf(shown) == 0);

        // What it leaves is seen, and belongs to whoever comes near.
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(loot!.Uuid) != null);
        player.Teleport(loot!.Target);
        // The drop has to vanish on both sides, from the server's scene and from the client's
        // entities.
        world.StepUntil(() => !player.Scene.Actors.Contains(loot) && ZEntityMgr.Instance.GetEntity(loot.Uuid) == null);
    }

    [Fact]
    public void Who_stands_by_a_wolf_dies_and_gets_up_where_he_came_in()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        Meet(world, player, Wolf);
        var character = ZEntityMgr.Instance.PlayerEnt!;
        var ears = new Ears { Reach = 3 };
        // Listens in each frame, because a sound that starts and ends between two looks would be
        // missed.
        world.OnFrame += () => ears.Listen(character);
        world.StepUntil(() => player.IsDead);
        Assert.Contains("Player_Hurt", ears.Heard);
        // The server knows of the death first. The client then has to show him dead, and
        // afterwards standing again, before health and place are compared.
        world.StepUntil(() => character.StateMachine.CurrentState == EActorState.ActorStateDead);
        world.StepUntil(() => character.StateMachine.CurrentState == EActorState.ActorStateDefault);
        Assert.Equal(player.MaxHealth, HealthOf(character));
        Assert.True(player.Place.DistanceTo(player.Scene.Born) < 2);
    }

    /// <summary>
    /// The left button strikes with the sword, and T sends the bolt.
    /// </summary>
    [Theory]
    [InlineData(KeyCode.Mouse0), InlineData(KeyCode.T)]
    public void Whoever_is_struck_flinches_and_cries_out(KeyCode key)
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var (_, troll) = Meet(world, SignIn(world), Troll);
        var ears = new Ears { Reach = 5 };
        world.OnFrame += () => ears.Listen(troll);
        Input.Push(key == KeyCode.Mouse0 ? new(InputKind.MouseDown, 0, 0, 0, 0) : new(InputKind.KeyDown, 0, (int)key, 0, 0));
        world.Until(() => ears.Heard.Contains("Troll_Hurt"), 2);
        // Read as soon as the cry is heard, so the flinch has to be under way at that moment.
        Assert.Equal(EAnimBase.EStiff, troll.Model!.AnimComp!.ControllerState.baseStateEnum);
    }

    /// <summary>The bolt follows the wolf, sets it on fire and is gone; its skill waits for eight seconds then.</summary>
    [Fact]
    public void A_bolt_finds_the_wolf()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        var (wolf, _) = Meet(world, player, Wolf);
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.T, 0, 0));
        world.StepUntil(() => Bullets() > 0);
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.T, 0, 0));
        // The bolt is in flight and the wolf unhurt, so the harm comes from the hit and not from
        // the cast.
        Assert.Equal(wolf.MaxHealth, wolf.Health);
        world.StepUntil(() => wolf.Health < wolf.MaxHealth);
        world.StepUntil(() => Bullets() == 0);
        Assert.True(SkillControlDataMgr.Instance.TryForceGetOriginData(1103, out var skill) && skill.SlotIsInCD());

        // Counts the client's bullets of any owner, which is enough while the player is the one
        // who shoots.
        static int Bullets() => ZEntityMgr.Instance.EntityDict.Values.Count(entity => entity.EntType == EEntityType.EntClientBullet);
    }

    /// <summary>The wolf bites where the player was.</summary>
    [Fact]
    public void Who_dashes_in_time_loses_no_health()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        var (_, shown) = Meet(world, player, Wolf);
        for (var round = 0; round < 3; round++)
        {
            // Waits out a bite already under way, so that the next wait catches the start of a new
            // one with the dash ready.
            world.StepUntil(() => CanDash && shown.StateMachine.CurrentState != EActorState.ActorStateSkill);
            world.StepUntil(() => shown.StateMachine.CurrentState == EActorState.ActorStateSkill);
            // Counts half a second of game time down from the start of the bite, one frame per
            // step, so the dash falls close to the snap of the jaws.
            var (health, jaws) = (player.Health, 0.5f);
            world.StepUntil(() => (jaws -= world.Frame) < 0);
            Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.LeftShift, 0, 0));
            world.StepUntil(() => Walker.State == EActorState.ActorStateRush);
            Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.LeftShift, 0, 0));
            // Health is compared only after the bite is over, when it can no longer do harm.
            world.StepUntil(() => shown.StateMachine.CurrentState != EActorState.ActorStateSkill);
            Assert.Equal(health, player.Health);
        }
    }

    /// <summary>A slam takes from him who stays five times as much as a bite. Who dodges in time is told, and strikes back.</summary>
    /// <param name="skill">its heavy blow</param>
    /// <param name="strikes">seconds until that comes down</param>
    [Theory]
    [InlineData(Wolf, 1201, 0.4f, 45)]
    [InlineData(Golem, 1203, 1.5f, 250)]
    public void Who_dodges_a_blow_just_in_time_strikes_back(int id, int skill, float strikes, int damage)
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        var (monster, shown) = Meet(world, player, id);
        var walker = new Walker(world);
        // The first blow is taken standing, to show that it hurts at all; the second is dodged.
        AwaitBlow();
        var health = player.Health;
        walker.Pass(strikes + 0.5f);
        // The range allows for varying damage: 45 gives 38.25 to 76.5, and 250 gives 212.5 to 425.
        Assert.InRange(health - player.Health, damage * 0.85f, damage * 1.7f);

        AwaitBlow();
        health = player.Health;
        // Waits exactly until the blow is due, without the extra half second of the first round,
        // so that the dash meets it.
        walker.Pass(strikes);
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.LeftShift, 0, 0));
        world.StepUntil(() => Walker.State == EActorState.ActorStateRush);
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.LeftShift, 0, 0));
        world.Until(() => ZEntityHelper.HasClientBuff(Walker.Character, 18), 1);
        // At this point neither side has lost health. The monster is hurt afterwards though no
        // attack was pressed, so the dodge itself brings the counterblow.
        Assert.Equal((health, monster.MaxHealth), (player.Health, monster.Health));
        world.Until(() => monster.Health < monster.MaxHealth, 2);

        // Lets any skill under way end first, since the seconds in strikes count from the
        // beginning of the blow.
        void AwaitBlow()
        {
            world.StepUntil(() => shown.StateMachine.CurrentState != EActorState.ActorStateSkill);
            world.StepUntil(() => CanDash && shown.StateMachine.CurrentState == EActorState.ActorStateSkill && shown.GetSkillId() == skill);
        }
    }

    [Fact]
    public void Who_holds_the_button_down_still_turns_the_view()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        SignIn(world);
        var yaw = Yaw();
        Input.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
        // The turn has to happen during the attack, not before it begins.
        world.StepUntil(() => Walker.State == EActorState.ActorStateSkill);
        world.StepUntil(() =>
        {
            // Pushes a small movement per frame until the view has turned by more than 30 degrees.
            // DeltaAngle takes the short way round, so 350 to 25 counts as 35.
            Input.Push(new(InputKind.MouseMove, 0, 1, 20, 0));
            return MathF.Abs(Mathf.DeltaAngle(yaw, Yaw())) > 30;
        });
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));

        static float Yaw() => Camera.Main!.Transform.EulerAngles.Y;
    }
}
