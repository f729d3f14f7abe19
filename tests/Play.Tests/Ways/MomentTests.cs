/*
 * Builds a wall in front of a walking player and waits for the effects and sounds that touching it
 * causes. The first wall can be run along, the second is a wall of air that only shows itself when
 * pushed against. IsShown compares effect addresses by hash. Walls join the physics context's
 * default static body, not the LocalWorld, so each test removes its own.
 */
using Orvex;
using Orvex.Utility;
using Orvex.Define;
using Orvex.ZEffect;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;
using ZResource;
using Zproto;

namespace Play.Tests.Ways;

/// <summary>What is seen and heard of a moment in the running game.</summary>
[Collection(nameof(RunningGame))]
public sealed class MomentTests
{
    [Fact]
    public void Hands_and_feet_raise_dust_on_a_wall_and_are_heard()
    {
        using var world = new LocalWorld();
        var (player, walker) = (world.SignIn("wall"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.Character.Model is { Loaded: true });
        walker.Look(0, 10);
        var wall = PhysxContext.GetOrCreateDefaultRigidStatic().AddBoxCollider(new(30, 20, 2), Walker.Place + new Vector3(0, 2, 8), Quaternion.Identity, ZLayerUtils.LAYER_DEFAULT, ZLayerUtils.LAYER_DEFAULT, false);
        Walker.Hold(KeyCode.W, true);
        world.StepUntil(() => Walker.State == EActorState.ActorStatePedalWall);
        var ears = new Ears();
        // Listens in every frame from here on, as a step's sound may be over before a condition is
        // checked.
        world.OnFrame = () => ears.Listen(Walker.Character);
        world.StepUntil(() => IsShown(StringConstDefine.EFFECT_PEDALWALL_FOOT));
        world.StepUntil(() => ears.Heard.Contains("Player_Step"));
        // Along the wall a hand glides over it.
        Walker.Hold(KeyCode.D, true);
        // D is already down when W is released, so he never stands without a direction and does
        // not drop from the wall.
        Walker.Hold(KeyCode.W, false);
        world.StepUntil(() => IsShown(StringConstDefine.EFFECT_PEDALWALL_HAND));
        Walker.Hold(KeyCode.D, false);
        wall!.Remove();
    }

    [Fact]
    public void A_barrier_shows_where_a_wall_of_air_holds_somebody_back()
    {
        const string barrier = "effect/common_new/env/zone/p_fx_zone_air_wall_block";
        using var world = new LocalWorld();
        var (player, walker) = (world.SignIn("wall"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.Character.Model is { Loaded: true });
        walker.Look(0, 10);
        // The same box as for climbing but nearer and on the air wall layer, which makes it hold
        // him back with a barrier.
        var wall = PhysxContext.GetOrCreateDefaultRigidStatic().AddBoxCollider(new(30, 20, 2), Walker.Place + new Vector3(0, 2, 5), Quaternion.Identity, ZLayerUtils.LAYER_AIRWALL, ZLayerUtils.LAYER_AIRWALL, false);
        Walker.Hold(KeyCode.W, true);
        world.StepUntil(() => IsShown(barrier));
        Walker.Hold(KeyCode.W, false);
        // The wall is still there; ending the push alone must make the barrier go.
        world.StepUntil(() => !IsShown(barrier));
        wall!.Remove();
    }

    /// <summary>
    /// An effect can have no context, and then the null address does not match the hash.
    /// </summary>
    static bool IsShown(string effect) => ZEffectManager.Instance.EffectDict!.Keys.Any(uid => ZEffectManager.Instance.GetEffectContext(uid)?.Addr == ResourceManager.GetAddressRealHash(effect));
}
