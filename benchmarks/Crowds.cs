/*
 * Measures crowds at four depths: poses worked out from clips, spring chains, places passed
 * through the entity systems, and whole frames with cameras. Each benchmark builds its stage first
 * and then gives Result.Compare our action, the peer's, and the number of units that one run
 * handles. Place and Draw go through the global ECSModelResourceManager, which must have its world
 * and its registered assets before a model is created. The helpers at the end make the materials,
 * meshes, clip files and blobs, and PoseJob is the work that Pose schedules for each person.
 */
using DAraz;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics.Constraints;
using Orvex.ZGame;
using SharpGLTF.Schema2;
using VeltContent.Sources;
using VeltEngine;
using VeltEngine.Entities;
using VeltEngine.Playback;
using Camera = VeltEngine.Camera;
using Material = VeltEngine.Material;
using Mesh = VeltEngine.Mesh;
using Vec3 = System.Numerics.Vector3;

namespace Benchmarks;

/// <summary>Bodies that are moved together.</summary>
static class Crowds
{
    /// <summary>
    /// Parts is both the number of submeshes in Triangles and of materials in Colours, so each
    /// submesh finds its own material.
    /// </summary>
    const int CrowdLayer = 5, Parts = 3;

    /// <summary>Many who change from walking to running. The peer only reads the tracks.</summary>
    [Measure("crowd/poses")]
    public static Result Pose()
    {
        const int people = 500, bones = 60;
        EngineHost.Start(new HostOptions { Headless = true });
        var file = Animations.FileOf("assets/characters/skeleton.glb");
        var model = ModelRoot.Load(file);
        var nodes = model.LogicalNodes.Where(node => node.Name.EndsWith("_J", StringComparison.Ordinal)).Take(bones).ToArray();
        var moves = new[] { "walk", "run" }.Select(name => model.LogicalAnimations.First(animation => animation.Name == name)).ToArray();
        // The added root is bone 0 with parent -1, so every node moves up by one: a parent at
        // nodes[4] becomes 5. A parent that is not among the nodes gives -1 + 1 = 0 and hangs the
        // bone on the root.
        var rig = Read<RigDefinitionBlob>(CrowdFiles.Rig("rig", [("rig", -1, LocalTransform.Identity), .. nodes.Select(node => (node.Name, Array.IndexOf(nodes, node.VisualParent) + 1, LocalTransform.Identity))], null));
        var clips = Array.ConvertAll(moves, animation => Read<AnimationClipBlob>(ClipOf(Animations.Only(ModelClip.Read(animation, file), nodes))));
        // A node that a clip does not move in some way gets a null sampler there, which the peer's
        // sum takes as zero.
        var samplers = Array.ConvertAll(moves, animation => Array.ConvertAll(nodes, node => (
            animation.FindTranslationChannel(node)?.GetTranslationSampler().CreateCurveSampler(true),
            animation.FindRotationChannel(node)?.GetRotationSampler().CreateCurveSampler(true),
            animation.FindScaleChannel(node)?.GetScaleSampler().CreateCurveSampler(true))));
        var (now, then, sum) = (0f, 0f, Vec3.Zero);
        // Every person owns an array with one matrix for each bone of the rig, root included, and
        // two motions of half weight. Nothing is shared between people but the clips.
        var all = Enumerable.Range(0, people).Select(_ => (
            new Matrix4x4[rig.Value.bones.Length],
            Array.ConvertAll(clips, clip => new AnimationToProcessComponent { animation = ExternalBlobPtr<AnimationClipBlob>.Create(ref clip.Value), weight = 0.5f, layerWeight = 1 }))).ToArray();
        // One run moves the time on by 0.01 once and poses all people at that moment.
        var result = Result.Compare(() => Jobs.ScheduleFor(new PoseJob(rig, all, now += 0.01f), people, 4), () =>
        {
            for (var i = 0; i < people; i++)
            {
                // The peer moves its time on for each person, so the reads do not repeat one
                // moment. The remainder keeps them within the first 0.6 of the clip.
                then += 0.01f;
                foreach (var clip in samplers)
                    foreach (var (position, rotation, scale) in clip)
                        sum += (position?.GetPoint(then % 0.6f) ?? default) + (rotation?.GetPoint(then % 0.6f) is { } turn ? new Vec3(turn.X, turn.Y, turn.Z) : default) + (scale?.GetPoint(then % 0.6f) ?? default);
            }
        }, people);
        // The sum gives the peer's reads a use, and the last matrix of the last person shows that
        // our side wrote its poses through to the end.
        Assert.True(float.IsFinite(sum.X) && all[^1].Item1[^1] != default);
        return result;
    }

    /// <summary>Many chains of hair and cloth. The peer has as many linked bodies.</summary>
    [Measure("crowd/springs")]
    public static Result Swing()
    {
        const int chains = 500, links = 10, frames = 20;
        const float frame = 1 / 60f, length = 0.1f;
        var hair = new SpringChain[chains];
        var bones = new SpringBone[chains * links];
        // The colliders lie at heights 9.5 to 9.7, which a chain of ten links of 0.1 passes when
        // it hangs down from 10.
        var shapes = Enumerable.Range(0, 4).Select(i => new SpringCollider(new(0.05f * i, 9.5f, 0), new(0.05f * i, 9.7f, 0), 0.05f, false, false)).ToArray();
        // All chains lie in one array, but Parent counts within the chain: bone 10 starts the
        // second chain with -1, and bone 13 has parent 2.
        for (var i = 0; i < bones.Length; i++)
            bones[i] = new() { Parent = i % links - 1, LocalPosition = new(0, -length, 0), LocalRotation = Quaternion.Identity, Damping = 0.1f, Elasticity = 0.05f, Stiffness = 0.5f, Inert = 0.3f, Radius = 0.02f };
        for (var i = 0; i < chains; i++)
            hair[i] = new() { UpdateRate = 60, Weight = 1 };
        // Bodies at rest would otherwise be put to sleep, and the peer would have less and less to
        // do.
        var world = new Jitter2.World { AllowDeactivation = false };
        for (var i = 0; i < chains; i++)
        {
            Jitter2.Dynamics.RigidBody? last = null;
            for (var link = 0; link < links; link++)
            {
                var body = world.CreateRigidBody();
                body.AddShape(new SphereShape(0.02f));
                body.Position = new(i, 10 - link * length, 0);
                // The first body of a chain is the fixed anchor. Each later one is tied to the
                // body before it, at that body's position, so the chain hangs.
                if (last == null)
                    body.MotionType = Jitter2.Dynamics.MotionType.Static;
                else
                    world.CreateConstraint<BallSocket>(last, body).Initialize(last.Position);
                last = body;
            }
        }
        var time = 0f;
        var result = Result.Compare(() =>
        {
            for (var step = 0; step < frames; step++)
            {
                // The time runs on from one run to the next, so the anchor keeps swaying up to 0.2
                // to either side without a jump back.
                time += frame;
                var place = new Vector3(MathF.Sin(time * 3) * 0.2f, 10, 0);
                for (var i = 0; i < chains; i++)
                {
                    // The slice must begin at the chain's first bone, because the parent numbers
                    // are relative to it.
                    var own = bones.AsSpan(i * links, links);
                    hair[i].Begin(own, place, place, Quaternion.Identity, 1);
                    hair[i].Swing(frame, own, shapes);
                }
            }
        }, () =>
        {
            // The false keeps the physics step on the calling thread, as our loop is.
            for (var step = 0; step < frames; step++)
                world.Step(frame, false);
        }, chains * frames);
        // Infinity or NaN in the last bone, as from a chain that has become unstable, fails here
        // instead of passing for a result.
        Assert.True(float.IsFinite(bones[^1].Position.X));
        return result;
    }

    /// <summary>Everybody is put somewhere else in each frame. The peer keeps the places by number and writes them down.</summary>
    [Measure("crowd/commands")]
    public static Result Place()
    {
        const int people = 10_000, frames = 10;
        const string rig = "rig";
        EngineHost.Start(new HostOptions { Headless = true });
        var world = EntityWorld.CreateDefault("GameWorld");
        ECSModelResourceManager.Init(world);
        // The rig, controller and springs are registered under one name before any model asks for
        // it. The rig has a single bone and no clip, so that little but the placing is left to do.
        Assert.True(ECSModelResourceManager.registerRigAsset(rig, CrowdFiles.Rig(rig, [(rig, -1, LocalTransform.Identity)], null))
            && ECSModelResourceManager.registerCtrlAsset(rig, CrowdFiles.Controller(1, 1, [null])) && ECSModelResourceManager.registerDynamicBoneAsset(rig, CrowdFiles.Springs(rig, [], [])));
        var crowd = Enumerable.Range(0, people).Select(_ => ECSModelResourceManager.CreateECSModel(rig, true, ZCancelSource.Rent()).AsTask().Result).ToArray();
        // The group runs once for the new models while the systems below have not yet been
        // switched off.
        EntityWorld.Run<PreLateUpdateGroup>();
        // They only go there.
        foreach (var system in (EntitySystem[])[world.GetExisting<AnimationCullingSystem>()!, world.GetExisting<AnimatorControllerSystem<AnimatorControllerQuery>>()!,
            world.GetExisting<FillAnimationsFromControllerSystem>()!, world.GetExisting<AnimationProcessSystem>()!, world.GetExisting<DynamicboneSystem>()!, world.GetExisting<ECSModelPlaceSystem>()!, world.GetExisting<ECSModelPostSystem>()!])
            system.Enabled = false;
        // The peer numbers its people from 0 to 9,999 instead of using the uids, so the array has
        // a slot for each key.
        var (asked, places, time) = (new Dictionary<uint, Vector3>(), new Vector3[people + 1], 0f);
        return Result.Compare(() =>
        {
            for (var frame = 0; frame < frames; frame++)
            {
                // A new time gives everybody a place that differs from the last frame's.
                time++;
                foreach (var uid in crowd)
                    ECSModelResourceManager.SetPosition(uid, new(time, 0, uid));
                // The group's run is timed too, since the calls to SetPosition alone would leave
                // out its share of the frame.
                EntityWorld.Run<PreLateUpdateGroup>();
            }
        }, () =>
        {
            for (var frame = 0; frame < frames; frame++)
            {
                time++;
                for (var i = 0u; i < people; i++)
                    asked[i] = new(time, 0, i);
                foreach (var (uid, place) in asked)
                    places[uid] = place;
                // Clearing keeps the dictionary's storage, so after the first fill the peer adds
                // its entries without growing.
                asked.Clear();
            }
        }, people * frames);
    }

    /// <summary>
    /// A whole frame of many in sixteen outfits, who fade between two clips and are seen from four sides, as by a camera and a sun. The
    /// peer's are a fifth as many, in the scene.
    /// </summary>
    [Measure("crowd/frame", DropsDraws = true)]
    public static Result Draw()
    {
        const int people = 500, sceneBodies = 100, outfits = 16, frames = 10;
        const string rig = "rig", walk = "walk", run = "run";
        const float frame = 1 / 60f;
        // Nothing is drawn, so there is nothing that the driver could do on a thread of its own.
        Environment.SetEnvironmentVariable("mesa_glthread", "false");
        Screen.SetResolution(32, 18, false);
        EngineHost.Start(new HostOptions { Hidden = true });
        var file = Animations.FileOf("assets/characters/skeleton.glb");
        var model = ModelRoot.Load(file);
        var nodes = model.LogicalNodes.Where(node => node.Name.EndsWith("_J", StringComparison.Ordinal)).Take(60).ToArray();
        var names = Array.ConvertAll(nodes, node => node.Name);
        var moves = new[] { walk, run }.Select(name => Animations.Only(ModelClip.Read(model.LogicalAnimations.First(animation => animation.Name == name), file), nodes)).ToArray();
        // The four cameras stand side by side at x 0 to 3, above and in front of the crowd, and
        // serve both sides of the comparison.
        var cameras = Enumerable.Range(0, 4).Select(i =>
        {
            var camera = new Scenode("camera").AddComponent<Camera>();
            camera.Transform.Position = new(i, 20, -60);
            return camera;
        }).ToArray();
        // Sixteen meshes are shared by all bodies: person 17 wears mesh 1, as person 1 does.
        // Materials are made for each body instead.
        var looks = Enumerable.Range(0, outfits).Select(_ => Triangles(nodes.Length)).ToArray();

        var world = EntityWorld.CreateDefault("GameWorld");
        ECSModelResourceManager.Init(world);
        // Parent numbers are shifted by the added root here as well, and a parent outside the
        // chosen nodes becomes the root. The clips are registered under the names that LoadClip
        // asks for next.
        Assert.True(ECSModelResourceManager.registerRigAsset(rig, CrowdFiles.Rig(rig, [(rig, -1, LocalTransform.Identity), .. nodes.Select(node => (node.Name, Array.IndexOf(nodes, node.VisualParent) + 1, LocalTransform.Identity))], null))
            && ECSModelResourceManager.registerCtrlAsset(rig, CrowdFiles.Controller(1, 1, [null])) && ECSModelResourceManager.registerDynamicBoneAsset(rig, CrowdFiles.Springs(rig, [], []))
            && ECSModelResourceManager.registerClipAsset(walk, ClipOf(moves[0], walk)) && ECSModelResourceManager.registerClipAsset(run, ClipOf(moves[1], run)));
        var clips = new[] { walk, run }.Select(name => ECSModelResourceManager.LoadClip(name, ZCancelSource.Rent()).AsTask().Result).ToArray();
        var crowd = Enumerable.Range(0, people).Select(i =>
        {
            var uid = ECSModelResourceManager.CreateECSModel(rig, true, ZCancelSource.Rent()).AsTask().Result;
            ECSModelResourceManager.SetMesh(uid, looks[i % outfits], names);
            ECSModelResourceManager.SetMaterials(uid, Colours(), default);
            ECSModelResourceManager.SetPosition(uid, PlaceOf(i));
            ECSModelResourceManager.SetLayer(uid, CrowdLayer);
            ECSModelResourceManager.PlayClip(uid, 0, clips[0], 0);
            return uid;
        }).ToArray();
        EngineHost.Step(frame);
        // The step above lets the walk begin before the run is asked for. The huge fade length
        // keeps the change unfinished through all measured frames, so both clips have to be
        // blended the whole time.
        foreach (var uid in crowd)
            ECSModelResourceManager.PlayClip(uid, 0, clips[1], 1e6f);

        var scene = new Scenode("scene");
        var sceneClips = Array.ConvertAll(moves, move => new AnimationClip(move));
        // The inner Select is lazy and adds each state to its layer only when it is read; the
        // closing ToArray makes that happen, once. It gives two states for each of the 100 bodies,
        // 200 in all.
        var states = Enumerable.Range(0, sceneBodies).SelectMany(i =>
        {
            var body = Animations.Skeleton(nodes);
            body.Transform.SetParent(scene.Transform, false);
            body.Transform.Position = PlaceOf(i);
            var renderer = body.AddComponent<SkinnedMeshRenderer>();
            // Bones are found by name and put in the order of names, because the mesh refers to
            // them by number.
            var bones = new List<Transform>();
            body.GetComponentsInChildren(true, bones);
            (renderer.SharedMesh, renderer.Bones, renderer.SharedMaterials) = (looks[i % outfits], Array.ConvertAll(names, name => bones.Find(bone => bone.Name == name)), Colours());
            var layer = body.GetComponent<AnimPlayer>()![0];
            return sceneClips.Select(clip =>
            {
                var state = new ClipPlayState { Clip = clip, Weight = 0.5f };
                layer.Add(state);
                return state;
            });
        }).ToArray();
        // These are the groups that Show turns off for the peer, so that it does not pay for the
        // entity crowd.
        SystemGroup[] groups = [world.GetExisting<PreLateUpdateGroup>()!, world.GetExisting<PresentationUpdateGroup>()!];
        // The result is divided by frames and not by bodies, so it sets a frame of 500 people
        // against one of 100 scene bodies.
        return Result.Compare(() => Show(true), () => Show(false), frames);

        // Leaves only one of the two crowds at work and then steps the frames. The scene, the
        // cameras' masks and the entity groups must change together, or one side would be charged
        // for the other. For the entity crowd the mask is 1 << 5 = 32, for the scene it is 1, the
        // lowest layer.
        void Show(bool isCrowd)
        {
            scene.SetActive(!isCrowd);
            foreach (var camera in cameras)
                camera.CullingMask = isCrowd ? 1 << CrowdLayer : 1;
            foreach (var group in groups)
                group.Enabled = isCrowd;
            for (var i = 0; i < frames; i++)
            {
                // The scene's states are set by hand in each frame: the weight back to one half,
                // the time one frame on. This stands for the endless fade of the entity crowd.
                if (!isCrowd)
                    foreach (var state in states)
                        (state.Weight, state.Time) = (0.5f, state.Time + frame);
                EngineHost.Step(frame);
                // Finish waits until the driver has completed its commands, so the work of a frame
                // cannot slip into the time after it.
                GraphicsDevice.Gl.Finish();
            }
        }

        // Rows of 25, centred on x = 0: body 0 stands at x -12, body 24 at 12, and body 26 at x
        // -11 in the second row. Both crowds use the same places.
        static Vector3 PlaceOf(int i) => new(i % 25 - 12, 0, i / 25);
    }

    /// <summary>Everybody has his own.</summary>
    static Material[] Colours() => [.. Enumerable.Range(0, Parts).Select(_ => new Material(Shader.Find("Velt/Error")!))];

    static Mesh Triangles(int bones)
    {
        // Each of the three corners follows one bone fully, and the bones are spread over the
        // skeleton: with 60 bones they are 0, 20 and 40.
        var mesh = new Mesh { BindPoses = [.. Enumerable.Repeat(Matrix4x4.Identity, bones)], BoneWeights = [.. Enumerable.Range(0, 3).Select(i => new BoneWeight { Weight0 = 1, Bone0 = i * bones / 3 })] };
        mesh.SetVertices([Vector3.Zero, Vector3.Up, Vector3.Right]);
        mesh.SubMeshCount = Parts;
        // Every submesh is the same triangle, so a body has three parts to draw with almost no
        // geometry.
        for (var part = 0; part < Parts; part++)
            mesh.SetIndices<int>([0, 1, 2], Topology.Triangles, part);
        return mesh;
    }

    /// <summary>
    /// Poses one person for each index. An index writes only to the arrays of its own person, so
    /// several can run at once without a lock.
    /// </summary>
    readonly struct PoseJob(BlobRef<RigDefinitionBlob> rig, (Matrix4x4[] Places, AnimationToProcessComponent[] Motions)[] people, float time) : IForJob
    {
        public void Execute(int index)
        {
            var (places, motions) = people[index];
            // The ref is needed: without it the time would go into a copy, and Play would see the
            // old one.
            foreach (ref var motion in motions.AsSpan())
                motion.time = time;
            // The order matters: the pose starts at rest, the motions are played onto it, and only
            // then is it turned into the person's matrices.
            var pose = RigPoser.Rest(ref rig.Value, []);
            RigPoser.Play(ref rig.Value, motions, pose, false);
            RigPoser.Place(ref rig.Value, pose, places);
        }
    }

    /// <summary>
    /// Keeps the tracks up to Scale that name a bone, and cuts the path to its last part:
    /// "a/b/Hip_J" becomes "Hip_J". A path without a slash stays whole, as -1 + 1 starts it at 0.
    /// </summary>
    static byte[] ClipOf(ClipData clip, string name = "clip") => CrowdFiles.Clip(name, clip.Length, true, 0, [.. clip.Tracks.Where(track => track.Kind <= TrackKind.Scale && track.Path != "")
        .Select(track => (track.Path[(track.Path.LastIndexOf('/') + 1)..], (int)track.Kind, track.Curves))]);

    /// <summary>
    /// Bytes that TryRead does not accept for this version throw, so callers never go on with an
    /// empty blob.
    /// </summary>
    static BlobRef<T> Read<T>(byte[] file) where T : unmanaged => BlobFile.TryRead<T>(file, ECSModelResourceManager.FileVersion, out var blob) ? blob : throw new InvalidDataException();
}
