/*
 * Checks what VeltObject.Instantiate copies from nodes, components and data assets, and where
 * references in the copy point. Holder gathers fields of many kinds: Fill sets them on the source,
 * and AssertCopyOf compares a copy with it. A reference into the copied tree has to lead to the
 * matching part of the copy, while one that leads outside stays as it is. Other tests cover
 * templates outside any scene and copies made asynchronously. The engine is started and stopped
 * around each test.
 */
using VeltEngine;

namespace Engine.Tests;

public sealed class InstantiateTests : IDisposable
{
    public InstantiateTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    [Serializable]
    public sealed class Entry
    {
        public int Count;
        public Transform? Target;
        public Dictionary<string, List<int>> Groups = [];
    }

    public sealed class NodeMap : StoredDictionary<string, List<Transform>, NodeMapValue>;
    public sealed class NodeMapValue : ValueStorage<List<Transform>>;

    [Serializable]
    public struct Pair
    {
        public Transform? A;
        public float B;
    }

    /// <summary>
    /// The fields down to Property are expected in a copy. Those from Fixed to Callback are
    /// read-only, marked as not stored, private without the attribute, or a delegate, and are
    /// expected to be left at their defaults.
    /// </summary>
    sealed class Holder : VeltBehaviour, IStoredCallbacks
    {
        public int Number;
        [SerializeField] string text = "";
        public Vector3 Point;
        public Transform? Inside, Outside;
        public Entry? Entry;
        public List<Pair> Pairs = [];
        public Scenode[] Nodes = [];
        public NodeMap Map = [];
        [field: SerializeField] public int Property { get; set; }

        public readonly List<int> Fixed = [];
        [NonSerialized] public int Passing;
        int hidden;
        public Action? Callback;
        public string Seen = "";

        /// <summary>
        /// Sets the fields that are not stored as well, so that their absence in the copy means
        /// something.
        /// </summary>
        public void Fill(Transform inside, Transform outside)
        {
            (Number, text, Point, Inside, Outside, Property) = (5, "text", new(1, 2, 3), inside, outside, 6);
            Entry = new() { Count = 7, Target = inside, Groups = { ["x"] = [1, 2] } };
            Pairs = [new() { A = inside, B = 1 }, new() { A = outside, B = 2 }];
            Nodes = [inside.Scenode, outside.Scenode];
            Map = new() { ["both"] = [inside, outside] };
            (Passing, hidden, Callback) = (1, 1, () => { });
            Fixed.Add(1);
        }

        /// <summary>
        /// The parameter is the child of the copy, not of the source. Containers must be new
        /// objects with equal contents, or a change in the copy would reach the source.
        /// </summary>
        public void AssertCopyOf(Holder source, Transform inside)
        {
            Assert.Equal((5, "text", new Vector3(1, 2, 3), 6), (Number, text, Point, Property));
            Assert.Same(inside, Inside);
            Assert.Same(source.Outside, Outside);
            Assert.NotSame(source.Entry, Entry);
            Assert.Equal(7, Entry!.Count);
            Assert.Same(inside, Entry.Target);
            Assert.NotSame(source.Entry!.Groups["x"], Entry.Groups["x"]);
            Assert.Equal([1, 2], Entry.Groups["x"]);
            Assert.Equal([inside, source.Outside], Pairs.Select(p => p.A));
            Assert.Equal([inside.Scenode, source.Outside!.Scenode], Nodes);
            Assert.Equal([inside, source.Outside], Map["both"]);
            Assert.Equal((0, 0, null), (Passing, hidden, Callback));
            Assert.Empty(Fixed);
        }

        /// <summary>
        /// Runs on the source and assigns, so the text does not grow from copy to copy. Seen is
        /// itself a stored field: the copy receives "stored " and the next two methods add to it.
        /// </summary>
        void IStoredCallbacks.BeforeStore() => Seen = "stored ";
        void IStoredCallbacks.AfterLoad() => Seen += $"loaded {Number} ";
        /// <summary>
        /// Adds nothing while Inside is unset, as on the source when the component is added. The
        /// parent's name shows that a copy is already in its place when it wakes.
        /// </summary>
        protected override void Awake() => Seen += Inside == null ? "" : $"awake in {Scenode.Transform.Parent?.Name}";
    }

    [Fact]
    public void Copies_get_the_stored_fields_and_point_to_themselves()
    {
        var outside = new Scenode("outside").Transform;
        var original = new Scenode("original") { Layer = 5, Tag = "t" };
        var inside = new Scenode("inside").Transform;
        inside.SetParent(original.Transform);
        inside.LocalPosition = new(0, 3, 0);
        var holder = original.AddComponent<Holder>();
        holder.Fill(inside, outside);

        // By reflection at first, then by compiled code.
        for (var i = 0; i < 450; i++)
        {
            var copy = VeltObject.Instantiate(holder, outside);
            // The source has one child, so child 0 of the copy is the counterpart of inside.
            copy.AssertCopyOf(holder, copy.Transform.GetChild(0));
            // Keeps the first copy and those from 440 on.
            if (i is > 0 and < 440)
                VeltObject.DestroyImmediate(copy.Scenode);
            // Leaves time for the compiled code to get ready, so that the last nine rounds can
            // check it with the same assertions.
            if (i == 440)
                Thread.Sleep(300);
        }
        var last = outside.GetChild(outside.ChildCount - 1);
        Assert.Equal(("original(Clone)", 5, "t"), (last.Name, last.Scenode.Layer, last.Scenode.Tag));
        Assert.Equal(new Vector3(0, 3, 0), last.Find("inside")!.LocalPosition);
        // Made up by the source's BeforeStore, the copy's AfterLoad, which already sees Number as
        // 5, and the copy's Awake, in this order.
        Assert.Equal("stored loaded 5 awake in outside", last.GetComponent<Holder>()!.Seen);
    }

    [Fact]
    public void Templates_never_wake_but_their_copies_do()
    {
        var template = new Scenode("template", false, 2);
        var part = template.AddComponent<Holder>();
        // Set so that a waking during the step below would leave its mark in Seen.
        part.Inside = template.Transform;
        EngineHost.Step(0.01f);
        Assert.False(template.ActiveInHierarchy);
        Assert.False(template.Scene.IsValid);
        Assert.Equal("", part.Seen);
        var copy = VeltObject.Instantiate(template, new(1, 2, 3), Quaternion.Identity);
        Assert.True(copy.ActiveInHierarchy);
        Assert.Equal(new Vector3(1, 2, 3), copy.Transform.Position);
        Assert.Equal(SceneManager.ActiveScene, copy.Scene);
    }

    [Fact]
    public void An_asynchronous_copy_comes_in_a_later_frame_or_on_demand()
    {
        var source = new Scenode("source");
        var waiting = VeltObject.InstantiateAsync(source, null);
        var forced = VeltObject.InstantiateAsync(source, null, new(1, 0, 0));
        // Completes this one on the spot, while the other still waits for a step.
        forced.Finish();
        Assert.Equal((false, true), (waiting.IsDone, forced.IsDone));
        var completed = 0;
        waiting.Completed += _ => completed++;
        EngineHost.Step(0.01f);
        Assert.Equal((true, 1, "source(Clone)"), (waiting.IsDone, completed, waiting.Result!.Name));
        // The source and its two copies; neither copy was given a parent.
        Assert.Equal(3, SceneManager.ActiveScene.Roots.Length);
    }

    sealed class Settings : DataAsset
    {
        public int[] Values = [];
    }

    [Fact]
    public void Data_assets_are_copied_too()
    {
        var settings = new Settings { Name = "s", Values = [1, 2] };
        var copy = VeltObject.Instantiate(settings);
        // Written to the copy only: the source still holding 1 shows that the array was copied
        // too.
        copy.Values[0] = 9;
        Assert.Equal(("s(Clone)", 1), (copy.Name, settings.Values[0]));
    }
}
