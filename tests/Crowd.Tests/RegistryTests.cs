/*
 * Drives the static ECSModelResourceManager through the life of its bodies: they are created, told
 * what to do, attached, animated and destroyed. The constructor starts it on a new world and
 * registers a rig, a controller and springs, all under one name. Requests are collected and take
 * effect when Step runs a frame, so places are read only after it. Time for letting go of unused
 * things comes from the field now, which moves only when a test moves it.
 */
using DAraz;
using Data.Tests;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Entities;
using static Orvex.ZGame.AnimatorControllerEventComponent;

namespace Crowd.Tests;

/// <summary>Bodies come, are told what to do, and go.</summary>
[Collection(nameof(RegistryTests))]
public sealed class RegistryTests : IDisposable
{
    const string Rig = "rig";

    readonly EntityWorld world = EntityWorld.CreateDefault("GameWorld");
    readonly int entities;
    double now;

    public RegistryTests()
    {
        ECSModelResourceManager.Init(world, () => now);
        // Counted after Init, so whatever the manager itself put into the store is not taken for a
        // leftover.
        entities = world.Store.Count;
        using (var rig = BlobTests.Rig())
            Assert.True(ECSModelResourceManager.registerRigAsset(Rig, BlobFile.Write(rig, 0)));
        using var builder = new BlobBuilder();
        // An index of -1 means no mask; 0 would point at one that this controller does not have.
        builder.Allocate(ref builder.Root<ControllerBlob>().layers, 2).Fill(new() { avatarMaskIndex = -1 });
        using var controller = builder.Build<ControllerBlob>();
        Assert.True(ECSModelResourceManager.registerCtrlAsset(Rig, BlobFile.Write(controller, 0)));
        Assert.True(ECSModelResourceManager.registerDynamicBoneAsset(Rig, BlobTests.Springs()));
    }

    public void Dispose()
    {
        // The manager works on this world, so it has to let go before the world is disposed.
        ECSModelResourceManager.UnInit();
        world.Dispose();
    }

    [Fact]
    public void Three_hundred_come_and_go_and_leave_nothing()
    {
        var before = ECSModelResourceManager.Counts;
        for (var round = 0; round < 100; round++)
        {
            var crowd = Enumerable.Range(0, 300).Select(_ => Create()).ToList();
            var look = new Look();
            // Some are gone before anybody has seen them.
            crowd[..50].ForEach(ECSModelResourceManager.DestroyECSModel);
            // For the destroyed ones Find gives null, and PutOn does nothing with 0.
            crowd.ForEach(uid => look.PutOn(ECSModelResourceManager.Find(uid) == null ? 0 : uid));
            Step();
            // Each living body takes two entities.
            Assert.Equal(entities + 2 * 250, world.Store.Count);
            // The list still holds the first 50, so destroying a body twice must do no harm.
            crowd.ForEach(ECSModelResourceManager.DestroyECSModel);
            Step();
            // Gives released things the time to run out before the second Step clears them away.
            now += 10;
            Step();
        }
        // Both counts must be back where they began, so a single leftover in a hundred rounds
        // shows.
        Assert.Equal((before, entities), (ECSModelResourceManager.Counts, world.Store.Count));
    }

    [Fact]
    public void What_is_asked_in_one_frame_adds_up_and_the_last_word_counts()
    {
        var (uid, head) = (Create(), FixedStringExtensions.CalculateHash128("Head"));
        ECSModelResourceManager.SetPosition(uid, Vector3.Right);
        ECSModelResourceManager.SetPosition(uid, Vector3.Forward);
        ECSModelResourceManager.SetScale(uid, Vector3.One * 2);
        // With a bone given, this moves the head within the body and does not replace the position
        // of the body itself.
        ECSModelResourceManager.SetPosition(uid, Vector3.Up * 3, head);
        BoneTransformBinder binder = default;
        Assert.True(ECSModelResourceManager.TryBindTransform(uid, "Head", ref binder));
        // A failed binding leaves the binder as it was: below it still follows the head.
        Assert.False(ECSModelResourceManager.TryBindTransform(uid, "Tail", ref binder));
        Step();
        // The hips and the spine are a metre each, the head is three; all of it twice as large.
        Assert.Equal(Vector3.Forward + Vector3.Up * 2 * (1 + 1 + 3), binder.Position);
        ECSModelResourceManager.DestroyECSModel(uid);
        Step();
        Assert.True(binder.IsNotBound);
    }

    [Fact]
    public void Bodies_hang_on_each_other_but_not_in_a_ring_and_stay_where_they_are_when_they_are_let_go()
    {
        var (body, head, hat) = (Create(), Create(), Create());
        ECSModelResourceManager.SetPosition(body, Vector3.Right);
        Attach(head, body);
        Attach(hat, head);
        Step();
        // "Head" is the fourth of the rig's bones, each a metre above the last.
        Assert.Equal(Vector3.Right + Vector3.Up * 6, PlaceOf(hat));
        Assert.Single(LoggedErrors.During(() =>
        {
            // Closes the ring from body to hat to head to body. It has to be refused with exactly
            // one logged error, and the body stays where it was.
            Attach(body, hat);
            Step();
        }));
        Assert.Equal(Vector3.Right, PlaceOf(body));
        ECSModelResourceManager.DestroyECSModel(body);
        Step();
        // The head keeps its last place in the world although its carrier is gone, and the hat
        // still rides on it.
        Assert.Equal((Vector3.Right + Vector3.Up * 3, Vector3.Right + Vector3.Up * 6), (PlaceOf(head), PlaceOf(hat)));

        static void Attach(uint what, uint to) => ECSModelResourceManager.AttachBone(what, to, FixedStringExtensions.CalculateHash128("Head"));
    }

    [Fact]
    public void States_change_at_once_or_fade_and_are_let_go()
    {
        using (var builder = new BlobBuilder())
        {
            ref var clip = ref builder.Root<AnimationClipBlob>();
            (clip.hash, clip.length) = (FixedStringExtensions.CalculateHash128("wave"), 2);
            using var made = builder.Build<AnimationClipBlob>();
            Assert.True(ECSModelResourceManager.registerClipAsset("wave", BlobFile.Write(made, 0)));
        }
        var (uid, events) = (Create(), new List<(uint, EventType)>());
        ECSModelResourceManager.SetControllerEventCallback(uid, (_, state, happened) => events.Add((state, happened)));
        // Of two in one frame the first one is never seen.
        Play(0);
        // Replaces the call before it within the same frame, so only this state is entered.
        var first = Play(0);
        Step();
        var second = Play(0.3f);
        Step();
        // Comes before the fade to the second state is over, so that state is told neither as
        // entered nor as left.
        var third = Play(0);
        Step();
        Assert.Equal([(first, EventType.StateEnter), (first, EventType.StateExit), (third, EventType.StateEnter)], events);
        ECSModelResourceManager.DestroyECSModel(uid);
        // The clip is held by its registration as well as by the body that played it; both have to
        // let go before it can run out.
        ECSModelResourceManager.ReleaseClip("wave");
        now += 10;
        Step();
        Assert.Equal(0, ECSModelResourceManager.Counts.Clips);

        // Waits without running a frame, so the task must finish without one. CreateECSModel is
        // used in the same way.
        uint Play(float fade) => ECSModelResourceManager.PlayAnimation(uid, ZCancelSource.Rent(), 0, "wave", fade).AsTask().Result;
    }

    uint Create() => ECSModelResourceManager.CreateECSModel(Rig, true, ZCancelSource.Rent()).AsTask().Result;

    /// <summary>
    /// The fourth column of the matrix is the position, as of the last Step. The body must still
    /// exist.
    /// </summary>
    Vector3 PlaceOf(uint uid) => world.Store.Get<LocalToWorld>(ECSModelResourceManager.Find(uid)!.entity).Value.GetColumn(3);

    /// <summary>
    /// One frame, with the groups in the order in which they build on each other.
    /// </summary>
    static void Step()
    {
        EntityWorld.Run<InitializationGroup>();
        EntityWorld.Run<SimulationGroup>();
        EntityWorld.Run<PreLateUpdateGroup>();
    }

    /// <summary>
    /// Something to wear, with a mesh and a material of its own. The mesh has one bind pose for the
    /// one bone named in SetMesh.
    /// </summary>
    sealed class Look
    {
        readonly Mesh mesh = new() { BindPoses = [Matrix4x4.Identity] };
        readonly Material material = new(Shader.Find("Velt/Unlit")!);

        public void PutOn(uint uid)
        {
            if (uid == 0)
                return;
            ECSModelResourceManager.SetMesh(uid, mesh, ["Head"]);
            ECSModelResourceManager.SetMaterial(uid, material);
        }
    }
}
