/*
 * Checks when the engine calls the events of a behaviour, and in which order. Small behaviours
 * such as Witness write an entry with their name and event to the static Log; a test builds nodes,
 * steps the engine by hand and compares the joined entries with an expected line. TakeLog also
 * empties the log, so each comparison covers only what came since the last one. Constructor and
 * Dispose start and stop the engine around each test, and the constructor clears what an earlier
 * test left.
 */
using VeltEngine;

namespace Engine.Tests;

public sealed class LifeEventTests : IDisposable
{
    static readonly List<string> Log = [];

    public LifeEventTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        Log.Clear();
    }

    public void Dispose() => EngineHost.Stop();

    static string TakeLog()
    {
        var text = string.Join(" ", Log);
        Log.Clear();
        return text;
    }

    class Witness : VeltBehaviour
    {
        protected override void Awake() => Log.Add($"{Name}.awake");
        protected override void OnEnable() => Log.Add($"{Name}.enable");
        protected override void Start() => Log.Add($"{Name}.start");
        protected override void Update() => Log.Add($"{Name}.update");
        protected override void LateUpdate() => Log.Add($"{Name}.late");
        protected override void OnDisable() => Log.Add($"{Name}.disable");
        protected override void OnDestroy() => Log.Add($"{Name}.destroy");
    }

    /// <summary>
    /// Runs before behaviours without the attribute. Only Update writes a different word; the other
    /// events are inherited from Witness.
    /// </summary>
    [ExecutionOrder(-5)]
    sealed class Early : Witness
    {
        protected override void Update() => Log.Add($"{Name}.early");
    }

    sealed class Spawner : VeltBehaviour
    {
        protected override void Update()
        {
            // Turned off at once, so it spawns a single node although the test steps twice.
            Enabled = false;
            new Scenode("spawned").AddComponent<Witness>();
        }
    }

    sealed class Plain : VeltBehaviour;

    [Fact]
    public void A_component_lives_from_awake_to_destroy()
    {
        var node = new Scenode("a");
        var witness = node.AddComponent<Witness>();
        Assert.Equal("a.awake a.enable", TakeLog());
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        // Start comes once, ahead of the first update. Turning the component off and on again
        // below does not repeat it.
        Assert.Equal("a.start a.update a.late a.update a.late", TakeLog());
        witness.Enabled = false;
        EngineHost.Step(0.01f);
        witness.Enabled = true;
        EngineHost.Step(0.01f);
        Assert.Equal("a.disable a.enable a.update a.late", TakeLog());
        VeltObject.Destroy(node);
        // Destroy only marks the node: it still compares as not null and gets one more update
        // within the next step.
        Assert.True(node != null && witness != null);
        EngineHost.Step(0.01f);
        Assert.Equal("a.update a.disable a.destroy", TakeLog());
        // The variables still hold their references; the comparison with null reports the
        // destroyed state.
        Assert.True(node == null && witness == null && !node);
    }

    [Fact]
    public void Inactive_objects_sleep_and_wake_parents_first()
    {
        var parent = new Scenode("p");
        parent.SetActive(false);
        var child = new Scenode("c");
        child.Transform.SetParent(parent.Transform);
        // Added before the parent's components, yet it wakes after them: the order follows the
        // tree and not the time of creation.
        child.AddComponent<Witness>();
        parent.AddComponent<Witness>();
        var off = parent.AddComponent<Witness>();
        // A component that is off still wakes with its node but is not enabled, hence the second
        // "p.awake" without an "enable".
        off.Enabled = false;
        EngineHost.Step(0.01f);
        Assert.Equal("", TakeLog());
        parent.SetActive(true);
        Assert.Equal("p.awake p.enable p.awake c.awake c.enable", TakeLog());

        // What never woke is not told of its end.
        var asleep = new Scenode("s");
        asleep.SetActive(false);
        asleep.AddComponent<Witness>();
        VeltObject.DestroyImmediate(asleep);
        Assert.Equal("", TakeLog());
    }

    [Fact]
    public void Passes_follow_execution_order_then_creation()
    {
        foreach (var name in new[] { "a", "b" })
            new Scenode(name).AddComponent<Witness>();
        // Created last but first in start, update and late update. Waking is not sorted, as it
        // happens right when the component is added.
        new Scenode("first").AddComponent<Early>();
        EngineHost.Step(0.01f);
        Assert.Equal("a.awake a.enable b.awake b.enable first.awake first.enable " +
            "first.start a.start b.start first.early a.update b.update first.late a.late b.late", TakeLog());
    }

    [Fact]
    public void What_appears_during_the_update_pass_is_updated_in_the_next_frame()
    {
        new Scenode("spawner").AddComponent<Spawner>();
        EngineHost.Step(0.01f);
        // The new node gets its start and late update in the frame in which it appears, but no
        // update, since that pass was already running.
        Assert.Equal("spawned.awake spawned.enable spawned.start spawned.late", TakeLog());
        EngineHost.Step(0.01f);
        Assert.Equal("spawned.update spawned.late", TakeLog());
    }

    [Fact]
    public void Many_behaviours_without_events_cost_no_memory_per_frame()
    {
        for (var i = 0; i < 1000; i++)
            new Scenode("quiet").AddComponent<Plain>();
        new Scenode("busy").AddComponent<Counter>();
        // Frames run before the measuring, so that one-time allocations are not counted.
        for (var i = 0; i < 50; i++)
            EngineHost.Step(0.01f);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 500; i++)
                EngineHost.Step(0.01f);
        }));
    }

    /// <summary>
    /// Also serves as the one behaviour with an event among the thousand quiet ones.
    /// </summary>
    sealed class Counter : VeltBehaviour
    {
        public int Updates;
        protected override void Update() => Updates++;
    }

    sealed class Failing : VeltBehaviour
    {
        protected override void Update() => throw new FormatException("broken");
    }

    [Fact]
    public void A_behaviour_that_fails_is_reported_and_the_others_go_on()
    {
        new Scenode("bad").AddComponent<Failing>();
        var counter = new Scenode("good").AddComponent<Counter>();
        var reports = new List<string>();
        Action<LogKind, string, string> listen = (kind, message, _) => reports.Add($"{kind}: {message}");
        Application.LogReceivedThreaded += listen;
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        // Taken off again, because the handler would otherwise go on collecting reports after this
        // test.
        Application.LogReceivedThreaded -= listen;
        Assert.Equal(2, counter.Updates);
        // One report per step: the failing behaviour is not turned off after its first exception
        // and is called again.
        Assert.Equal(["Exception: FormatException: broken", "Exception: FormatException: broken"], reports);
    }

    sealed class Acting : VeltBehaviour
    {
        /// <summary>
        /// The first is run once by the next Update and then cleared; the second runs inside
        /// OnDestroy, after the entry is logged.
        /// </summary>
        public Action? InNextUpdate, WhenEnding;

        protected override void Update()
        {
            InNextUpdate?.Invoke();
            InNextUpdate = null;
        }

        protected override void OnDestroy()
        {
            Log.Add($"{Name}.destroy");
            WhenEnding?.Invoke();
        }
    }

    [Fact]
    public void What_an_older_behaviour_shows_again_starts_before_its_first_update()
    {
        var older = new Scenode("older").AddComponent<Acting>();
        EngineHost.Step(0.01f);
        var hidden = new Scenode("h", typeof(Witness));
        // Hidden before any step, so it has been awake and enabled but has not started. TakeLog
        // throws those first entries away.
        hidden.SetActive(false);
        TakeLog();
        older.InNextUpdate = () => hidden.SetActive(true);
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        // Shown from within the update pass, it is enabled and started in that frame but first
        // updated in the next.
        Assert.Equal("h.enable h.start h.late h.update h.late", TakeLog());
    }

    [Fact]
    public void Ends_may_save_parts_and_destroy_each_other()
    {
        var panel = new Scenode("panel").AddComponent<Acting>();
        var part = new Scenode("part").AddComponent<Acting>();
        var other = panel.Scenode.AddComponent<Acting>();
        part.Transform.SetParent(panel.Transform);
        // Moves the part to the root while the panel's node still exists, which saves it from
        // being destroyed along with it. The call for other reaches a component that is already
        // ending and must not log again.
        panel.WhenEnding = () =>
        {
            part.Transform.SetParent(null);
            VeltObject.DestroyImmediate(other);
        };
        other.WhenEnding = () =>
        {
            VeltObject.DestroyImmediate(panel);
            VeltObject.DestroyImmediate(panel.Scenode);
        };
        // Traced: other logs and destroys panel; panel logs, frees the part and asks for other
        // again; then the node goes. Both components sit on the node "panel", so both entries read
        // the same.
        VeltObject.DestroyImmediate(other);
        Assert.Equal("panel.destroy panel.destroy", TakeLog());
        Assert.True(panel == null && other == null && part is { IsActiveAndEnabled: true });
    }

    [Fact]
    public void Below_a_destroyed_parent_means_at_the_root()
    {
        var gone = new Scenode("gone").Transform;
        VeltObject.DestroyImmediate(gone.Scenode);
        var moved = new Scenode("moved");
        // Given a living parent first, so that moving it below the destroyed one has to take it
        // out from there.
        moved.Transform.SetParent(new Scenode("before").Transform);
        moved.Transform.SetParent(gone);
        // Covers the move and two ways of copying. The test with "is null" looks at the reference
        // itself, as == would also accept a destroyed parent.
        foreach (var node in new[] { moved, VeltObject.Instantiate(moved, gone), VeltObject.Instantiate(moved, Vector3.One, Quaternion.Identity, gone) })
            Assert.Equal((SceneManager.ActiveScene, true, true), (node.Scene, node.ActiveInHierarchy, node.Transform.Parent is null));
    }

    [Fact]
    public void Delayed_destruction_counts_game_time()
    {
        var node = new Scenode("short-lived");
        // Steps of 0.1 add up to 0.2 after two, when the node must still be there, and pass 0.25
        // with the third.
        VeltObject.Destroy(node, 0.25f);
        EngineHost.Step(0.1f);
        EngineHost.Step(0.1f);
        Assert.True(node != null);
        EngineHost.Step(0.1f);
        Assert.True(node == null);
    }

    /// <summary>
    /// Its methods are private and differ in parameters, yet messages are expected to reach both.
    /// </summary>
    sealed class Receiver : VeltBehaviour
    {
        public string Got = "";
        void Greet(string text) => Got += text;
        void Bare() => Got += "!";
    }

    [Fact]
    public void Messages_find_methods_by_name()
    {
        var node = new Scenode("r", typeof(Receiver), typeof(Receiver));
        node.SendMessage("Greet", "hi");
        // Bare takes no parameter, so the argument is dropped and the call still goes through.
        node.SendMessage("Bare", "ignored");
        // Skips the first component, which is not a Receiver. Both receivers must have got each
        // message once.
        Assert.All(node.Components.ToArray()[1..], r => Assert.Equal("hi!", ((Receiver)r).Got));
    }
}
