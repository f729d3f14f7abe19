/*
 * Measures how fast an actor's state control answers a row of random requests, against a state
 * machine of the Stateless library under the same rules. Change fills one map of forbidden pairs
 * and hands it to ZStatusSwitchMgr and to Rules, then lets both sides work through the same
 * requests. Control and State tie the map to the actor's own machine. At the end both must stand
 * in the same state, or the result is thrown away.
 */
using System.Runtime.InteropServices;
using Orvex;
using Orvex.ZGame;
using Stateless;
using Zproto;

namespace Benchmarks;

static class ActorStates
{
    const int Count = 25, Requests = 1_000_000, Statuses = (int)EStatusSwitch.ECount;

    /// <summary>All but those that tell the whole world.</summary>
    static readonly EActorState[] states = [.. Enum.GetValues<EActorState>().Where(state => state != EActorState.ActorStateDead).Take(Count)];

    /// <summary>An actor is asked to change its state, and most often may. Others of its doings stand against some changes.</summary>
    [Measure("gameplay/states")]
    public static Result Change()
    {
        // The fixed seed repeats the same map and requests in each run, so that runs can be
        // compared.
        var random = new Random(1);
        var map = new int[Statuses * Statuses];
        // About one pair in five gets -1, which forbids the change.
        foreach (ref var rule in map.AsSpan())
            rule = random.Next(5) == 0 ? -1 : 0;
        ZStatusSwitchMgr.Instance.UnInit();
        ZStatusSwitchMgr.Instance.ReadMap(MemoryMarshal.AsBytes<int>(map));
        var requests = Enumerable.Range(0, Requests).Select(_ => random.Next(Count)).ToArray();

        using var world = new EntityScene();
        var actor = world.Create<ZoneEnt>();
        actor.Attrs.SetHost(actor);
        actor.StateMachine = ZStateMachine.Rent();
        actor.StateMachine.Init(actor);
        actor.MoveModuleComp!.OnCreate();
        var control = new Control();
        control.SetHost(actor);
        control.OnCreate();
        // The start must match that of Rules, which begins in state 0 with status 0 active.
        control.ForceSwitchState(0);

        var rules = new Rules(map);
        var (ours, peer) = (0, 0);
        var result = Result.Compare(
            () =>
            {
                foreach (var request in requests)
                    control.TrySwitchState(states[request]);
                // Turns the state back into its index, because the peer knows states by index
                // alone.
                ours = Array.IndexOf(states, actor.StateMachine.CurrentState);
            },
            () =>
            {
                // Fire throws when no guard permits the trigger, so CanFire has to be asked first.
                foreach (var request in requests)
                    if (rules.Machine.CanFire(request))
                        rules.Machine.Fire(request);
                peer = rules.Machine.State;
            },
            Requests);
        if (ours != peer)
            throw new InvalidOperationException($"ours ends in {ours}, the peer in {peer}");
        return result;
    }

    sealed class Control : CtrlCompBase
    {
        protected override void RegStateCtrl()
        {
            // State i of the list gets status i, so one number serves as index, status and state
            // of the peer.
            for (var i = 0; i < Count; i++)
                Register(states[i], new State(states[i], (EStatusSwitch)i));
        }
    }

    sealed class State(EActorState state, EStatusSwitch status) : StateCtrlBase
    {
        /// <summary>
        /// Refuses a change into the same state, as Rules does by leaving out that pair.
        /// </summary>
        public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
            fromState != state && ZStatusSwitchMgr.Instance.CheckSwitchEnable(status) ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

        public override void OnEnter(EActorState fromState) => ZStatusSwitchMgr.Instance.SetStateActive(status, true);

        public override void OnExit(EActorState toState) => ZStatusSwitchMgr.Instance.SetStateActive(status, false);
    }

    /// <summary>The same, with states and requests by their numbers.</summary>
    sealed class Rules
    {
        readonly List<int> active = [];

        public Rules(int[] map)
        {
            for (var i = 0; i < Count; i++)
            {
                // A copy for the lambdas. They would share i itself and all see Count after the
                // loop.
                var state = i;
                var configuration = Machine.Configure(state).OnEntry(() => active.Add(state)).OnExit(() => active.Remove(state));
                for (var k = 0; k < Count; k++)
                {
                    var target = k;
                    // The guard runs before the exit action, while the old state is still in
                    // active: a change from 3 to 7 looks at map[3 * Statuses + 7].
                    if (target != state)
                        configuration.PermitIf(target, target, () => active.TrueForAll(status => map[status * Statuses + target] != -1));
                }
            }
            // The machine does not run the entry action for its initial state, so that status is
            // added by hand.
            active.Add(0);
        }

        public StateMachine<int, int> Machine { get; } = new(0);
    }
}
