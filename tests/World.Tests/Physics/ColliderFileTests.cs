/*
 * Checks that colliders read from files appear, move and vanish with their content, and that
 * meshes are shared, released and refused when damaged. The test puts itself in place of the bytes
 * loader: LoadBytes queues an answer, and Run gives one answer and advances cooking and the engine
 * by a step. So a test decides what happens while a file is still on its way. A ray through Below
 * tells whether the floor is there, and the counters loads and held tell what was asked for and
 * not yet released.
 */
using Orvex.Physx;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;
using ZResource;
using Pose = ZPhysx.Pose;

namespace World.Tests.Physics;

/// <summary>Colliders that come from files, through a loader that answers when the test wants it.</summary>
[Collection(nameof(Yard))]
public sealed class ColliderFileTests : IDisposable, IBytesLoader
{
    /// <summary>
    /// A square from -1 to 1 at height 0, made of two triangles. Scaled by 5 it reaches from -5 to
    /// 5, so a ray at 4 hits it only at full size.
    /// </summary>
    static readonly Vector3[] Corners = [new(-1, 0, -1), new(-1, 0, 1), new(1, 0, 1), new(1, 0, -1)];
    static readonly int[] Triangles = [0, 1, 2, 0, 2, 3];

    readonly GamePhysics game = new();
    /// <summary>
    /// The loader is static, so the one found here is put back in Dispose; otherwise later tests
    /// would ask this instance.
    /// </summary>
    readonly IBytesLoader usual = MeshColliderExt.BytesLoader;
    readonly Dictionary<string, byte[]> files = [];
    /// <summary>
    /// Answers not yet given, oldest first.
    /// </summary>
    readonly Queue<Action> waiting = [];
    /// <summary>
    /// Loads counts each request, also for a missing file; held counts the bytes handed out and not
    /// yet released.
    /// </summary>
    int loads, held;

    public ColliderFileTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        game.Init();
        MeshColliderExt.BytesLoader = this;
        files["bin/collidermesh/floor.pmesh"] = Write(w => MeshRecord.Write(w, 7, Corners, Triangles));
        files["content"] = Write(w =>
        {
            var floor = new RigidActorDescManaged(true, false, new(0, 20, 0), Quaternion.Identity);
            floor.TriangleMeshes.Add(new() { CommonDesc = new() { Pose = Pose.Identity }, Scale = new(5, 1, 5) });
            // Its box reaches only 1 to each side, so a ray at X 4 and Z 4 passes it and meets the
            // floor alone.
            var post = new RigidActorDescManaged(true, false, new(0, 20, 0), Quaternion.Identity);
            post.Boxes.Add(new() { CommonDesc = new() { Pose = Pose.Identity }, HalfSize = Vector3.One });
            post.Capsules.Add(new() { CommonDesc = new() { Pose = new(new(0, 3, 0), Quaternion.Identity) }, Radius = 0.5f, Height = 2 });
            var scene = new SceneDescManaged();
            scene.AddRigidBody(floor);
            scene.AddRigidBody(post);
            scene.WriteToStream(w);
            // Three strings follow the scene and are read in this order; the first turns up as the
            // tag of the floor, the last names its mesh file.
            w.Write("Stone");
            w.Write("");
            w.Write("floor.pmesh");
        });
        files["meshes"] = Write(w =>
        {
            var meshes = new MeshCacheBuilder();
            meshes.AddTriangleMesh(0, Corners, Triangles);
            meshes.WriteToStream(w);
        });
    }

    public void Dispose()
    {
        game.UnInit();
        MeshColliderExt.BytesLoader = usual;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Content_brings_its_colliders_and_takes_them_away(bool hasMeshesInOneFile)
    {
        ColliderRootBase root = hasMeshesInOneFile ? Make<ColliderRootWithMeshCache>(default, cached => cached.meshCacheDesc = "meshes") : Make(default);
        var entering = game.EnsureLoadedAsync(default);
        // Nothing has been answered yet, so entering still has to wait.
        Assert.Equal(VeltTaskStatus.Pending, entering.Status);
        RunAll();
        Assert.Equal(VeltTaskStatus.Succeeded, entering.Status);
        Assert.True(Below(new(4, 25, 4), out var hit));
        Assert.Equal(20, hit.Point.Y, 3);
        Assert.Equal("Stone", PhysxExt.GetTag(PhysxExt.GetCollider(hit)!));

        root.Transform.Position = new(100, 0, 0);
        root.SyncTransform();
        // The floor is now around X 100, and the ray moves with it to 104.
        Assert.True(Below(new(104, 25, 4), out _));
        root.Enabled = false;
        Assert.False(Below(new(104, 25, 4), out _));
        root.Enabled = true;
        Assert.True(Below(new(104, 25, 4), out _));
        VeltObject.DestroyImmediate(root.Scenode);
        Assert.False(Below(new(104, 25, 4), out _));
        // Two files in either case: the content, and then the mesh or the file of meshes. All
        // bytes are released by now.
        Assert.Equal((2, 0), (loads, held));
    }

    [Fact]
    public void Nothing_stays_of_content_that_was_left_again()
    {
        for (var i = 0; i < 20; i++)
        {
            var root = Make(new(0, 0, 0));

            // Half of them are left while something is still on its way.
            for (var step = 0; step < (i % 2 == 0 ? 100 : i / 2); step++)
                Run();
            VeltObject.DestroyImmediate(root.Scenode);
            RunAll();
            Assert.False(Below(new(4, 25, 4), out _));
            Assert.Equal((0, 0), (MeshColliderExt.UnCompletedJobCount, held));
        }
        // The mesh is looked for only after an update of the game has run, once no content uses
        // it.
        game.SimpleUpdate(0.02f);
        Assert.False(PhysxContext.TryGetCachedMesh<TriangleMesh>(MeshColliderExt.GetStableHash("floor.pmesh"), out _));
    }

    [Theory]
    [InlineData("is left alone", true)]
    [InlineData("is destroyed", false)]
    [InlineData("gets a smaller mesh", false)]
    public void An_object_takes_the_mesh_that_it_still_waits_for(string fate, bool isTaken)
    {
        var node = new Scenode("floor");
        (node.Transform.Position, node.Transform.LocalScale) = (new(0, 20, 0), new(5, 1, 5));
        var floor = node.AddComponent<TriangleMeshColliderProxy>();
        floor.DataSource = "floor.pmesh";
        Assert.Null(floor.Collider);
        if (fate == "is destroyed")
            VeltObject.DestroyImmediate(node);
        else if (fate == "gets a smaller mesh")
            floor.Mesh = PhysxContext.CookieTriangleMesh([.. Corners.Select(corner => corner / 5)], [0, 1, 2, 0, 2, 3]);
        RunAll();
        Assert.Equal(isTaken, Below(new(4, 25, 4), out _));
        Assert.Equal((1, 0), (loads, held));
        // A destroyed node counts as false here, so it is not destroyed twice.
        if (node)
            VeltObject.DestroyImmediate(node);
        game.SimpleUpdate(0.02f);
        Assert.False(PhysxContext.TryGetCachedMesh<TriangleMesh>(MeshColliderExt.GetStableHash("floor.pmesh"), out _));
    }

    [Fact]
    public void Whoever_asks_for_a_mesh_on_its_way_gets_the_same()
    {
        var all = new[] { Load("floor.pmesh"), Load("floor.pmesh"), Load("floor.pmesh"), Load("missing.pmesh"), Load("missing.pmesh") };
        RunAll();
        var meshes = all.Select(task => task.GetAwaiter().GetResult()).ToArray();
        Assert.NotNull(meshes[0]);
        Assert.Same(meshes[0], meshes[1]);
        Assert.Same(meshes[0], meshes[2]);
        Assert.Null(meshes[3]);
        Assert.Null(meshes[4]);
        // Five requests but two names, so two loads: whoever comes later joins the load under way,
        // even if it ends with nothing.
        Assert.Equal((2, 0), (loads, held));
        // The three results are one mesh, so it is disposed of once.
        PhysxExt.DelayDispose(meshes[0]!);

        static VeltTask<TriangleMesh?> Load(string name) => MeshColliderExt.LoadMeshAsync<TriangleMesh>(name);
    }

    public static TheoryData<string, byte[]> Damaged
    {
        get
        {
            var whole = Write(w => MeshRecord.Write(w, 7, Corners, Triangles));
            // The vertices begin at byte 8 and take 12 bytes each, so 30 bytes end within the
            // second one.
            var data = new TheoryData<string, byte[]> { { "empty", [] }, { "cut", whole[..^1] }, { "cut in the vertices", whole[..30] } };
            data.Add("more vertices than bytes", Changed(4, int.MaxValue));
            data.Add("fewer than no vertices", Changed(4, -1));
            // The number of indices follows the four vertices, at 8 + 48 = 56, and the first index
            // stands at 60. There the 9 names a vertex that four vertices do not have.
            data.Add("more indices than bytes", Changed(8 + 4 * 12, int.MaxValue));
            data.Add("an index of no vertex", Changed(12 + 4 * 12, 9));
            return data;

            byte[] Changed(int at, int value)
            {
                var copy = whole.ToArray();
                BitConverter.TryWriteBytes(copy.AsSpan(at), value);
                return copy;
            }
        }
    }

    [Theory]
    [MemberData(nameof(Damaged))]
    public void Damaged_meshes_are_refused(string what, byte[] record) => Assert.True(TriangleMesh.Create(record, false) == null, what);

    [Fact]
    public void Large_meshes_keep_their_indices()
    {
        // One more than 16 bits can count: indices become wider.
        var vertices = Enumerable.Range(0, 65_538).Select(i => new Vector3(i % 256, i % 3, i / 256)).ToArray();
        // Vertex 65_537 lies beyond 16 bits; cut down to them it would become 1. The check asks
        // only that it occurs, not in which place.
        var record = Write(w => MeshRecord.Write(w, 1, vertices, [0, 1, 256, 65_535, 65_537, 65_536]));
        var mesh = TriangleMesh.Create(record, false)!;
        Assert.True(mesh.GetMeshInfo(out var vertexCount, out var triangleCount));
        Assert.Equal((vertices.Length, 2), (vertexCount, triangleCount));
        var indices = new int[6];
        mesh.GetMeshData(new Vector3[vertexCount], indices);
        Assert.Contains(65_537, indices);
        mesh.Dispose();
    }

    /// <summary>
    /// Pays no heed to the cancel token, so a load that was given up still gets its answer and its
    /// bytes still have to be released. Only files that exist count as held.
    /// </summary>
    async VeltTask<LoadedText?> IBytesLoader.LoadBytes(ZResAddress address, uint cancelToken)
    {
        var source = new VeltTaskSource<bool>();
        waiting.Enqueue(() => source.TrySetResult(true));
        loads++;
        await source.Task;
        if (!files.TryGetValue(address.ToString(), out var bytes))
            return null;
        held++;
        return new(bytes);
    }

    /// <summary>
    /// Sets the caller's variable to null, so releasing it again, or releasing a missing file, does
    /// not count.
    /// </summary>
    void IBytesLoader.ReleaseBytes(ref LoadedText? asset)
    {
        if (asset != null)
            held--;
        asset = null;
    }

    static byte[] Write(Action<BinaryWriter> write)
    {
        var stream = new MemoryStream();
        write(new(stream));
        return stream.ToArray();
    }

    /// <summary>
    /// The ray goes 10 down: from 25 it ends at 15 and passes the floor's height of 20.
    /// </summary>
    static bool Below(Vector3 place, out RaycastHit hit) => PhysxExt.Raycast(PhysxContext.DefaultScene, place, Vector3.Down, -1, 10, out hit);

    static ColliderRootWithMeshMapper Make(Vector3 position) => Make<ColliderRootWithMeshMapper>(position);

    static T Make<T>(Vector3 position, Action<T>? set = null) where T : ColliderRootBase, new()
    {
        var node = new Scenode("content");
        // Inactive until the description is set, so that the root does not start loading without
        // knowing what.
        node.SetActive(false);
        node.Transform.Position = position;
        var root = node.AddComponent<T>();
        root.sceneDesc = "content";
        set?.Invoke(root);
        node.SetActive(true);
        return root;
    }

    void Run()
    {
        // At most one answer for each step, which lets a test stop between two files.
        if (waiting.TryDequeue(out var answer))
            answer();
        MeshCookFactory.Instance.LateUpdate(0);
        EngineHost.Step(0.02f);
        Thread.Yield();
    }

    void RunAll()
    {
        Wait.Until(() => MeshColliderExt.UnCompletedJobCount == 0 && waiting.Count == 0, Run);
        // Some steps more, for what follows once the last job is done.
        for (var i = 0; i < 5; i++)
            Run();
    }
}
