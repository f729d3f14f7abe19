/*
 * Poses a small hand-built skeleton and checks foot goals, head turning, pose jobs and numbers
 * carried by clips. The constructor starts the host, builds the bones, maps them by name and plays
 * a looping clip. The IK tests put their instructions into guide.Lead, which OnAnimatorIK runs
 * during EngineHost.Step, and then read the bone transforms. The job test goes through the
 * player's output instead.
 */
using VeltEngine;
using VeltEngine.Playback;

namespace Engine.Tests;

/// <summary>A body 1 m tall at the hips, with one leg and a head, whose clip moves nothing but its toes.</summary>
public sealed class HumanTests : IDisposable
{
    readonly Transform root, hips, foot, head;
    readonly Animator animator;
    readonly AnimPlayer player;
    readonly Guide guide;

    public HumanTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var body = new Scenode("body");
        root = body.Transform;
        hips = Child(root, "hips", new(0, 1, 0));
        // The foot ends at height 1 - 0.45 - 0.45 = 0.1 with the toes on the ground, hence the
        // foot height of 0.1 tested below. The 0.01 puts the knee slightly forward of a straight
        // leg.
        foot = Child(Child(Child(hips, "thigh", default), "shin", new(0, -0.45f, 0.01f)), "foot", new(0, -0.45f, -0.01f));
        Child(foot, "toes", new(0, -0.1f, 0.1f));
        head = Child(Child(hips, "spine", new(0, 0.2f, 0)), "head", new(0, 0.4f, 0));
        animator = body.AddComponent<Animator>();
        animator.Human = new() { Bones = { [HumanBone.Hips] = "hips", [HumanBone.LeftUpperLeg] = "thigh", [HumanBone.LeftLowerLeg] = "shin", [HumanBone.LeftFoot] = "foot", [HumanBone.Spine] = "spine", [HumanBone.Head] = "head" } };
        player = body.AddComponent<AnimPlayer>();
        guide = body.AddComponent<Guide>();
        player[0].ApplyIK = true;
        // No track moves the hips, leg or head, so whatever IK or a job did to them must be undone
        // without the clip's help.
        player.Play(new AnimationClip(new ClipData { Length = 1, IsLooping = true, Tracks = [new() { Path = "toes", Kind = TrackKind.Scale, Curves = [[new() { Value = 1 }], [new() { Value = 1 }], [new() { Value = 1 }]] }, new() { Kind = TrackKind.Number, Member = "Stands", Curves = [[new() { Value = 0.5f }]] }] }));
    }

    public void Dispose() => EngineHost.Stop();

    static Transform Child(Transform parent, string name, Vector3 place)
    {
        var child = new Scenode(name).Transform;
        child.SetParent(parent, false);
        child.LocalPosition = place;
        return child;
    }

    public sealed class Guide : VeltBehaviour, IAnimatorIK
    {
        /// <summary>
        /// Null means that nobody leads; a test may swap it between steps.
        /// </summary>
        public Action<Animator>? Lead;

        public void OnAnimatorIK(int layerIndex) => Lead?.Invoke(GetComponent<Animator>()!);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.5f)]
    public void Feet_come_where_they_are_led_and_the_body_goes_back_when_nobody_leads(float size)
    {
        root.LocalPosition = new(3, 0, 0);
        root.LocalScale = new(size, size, size);
        Assert.Equal(0.1f, animator.LeftFeetBottomHeight, 4);
        var goal = new Vector3(0, 0.4f, 0.1f);
        guide.Lead = body =>
        {
            // Taken off in each of five steps, yet the hips end only 0.05 lower, so each step must
            // begin from the unled pose.
            body.BodyPosition -= new Vector3(0, 0.05f, 0);
            // As if the body had its natural size.
            body.SetIKPosition(LimbGoal.LeftFoot, root.Position + goal);
            body.SetIKPositionWeight(LimbGoal.LeftFoot, 1);
        };
        for (var i = 0; i < 5; i++)
            EngineHost.Step(0.1f);
        // The goal was given for natural size and comes out scaled: at 1.5 the foot stands at (0,
        // 0.6, 0.15) from the root. The 0.05 taken off the body is not scaled.
        Assert.Equal(0, Vector3.Distance(root.Position + goal * size, foot.Position), 3);
        Assert.Equal(size - 0.05f, hips.Position.Y, 4);
        // The knee bends to the front, and the sole stays level.
        Assert.True(foot.Parent!.Position.Z > 0.1f * size);
        Assert.Equal(0, Quaternion.Angle(root.Rotation, foot.Rotation), 1);

        guide.Lead = null;
        EngineHost.Step(0.1f);
        Assert.Equal((1, 0.1f), (hips.LocalPosition.Y, MathF.Round((foot.Position.Y - root.Position.Y) / size, 4)));
    }

    [Fact]
    public void Heads_turn_to_a_point_as_far_as_they_may()
    {
        // The lambda captures these variables, so later assignments take effect at the next step.
        var (weight, clamp) = (1f, 0f);
        guide.Lead = body =>
        {
            body.SetLookAtPosition(head.Position + new Vector3(1, 0, 0));
            body.SetLookAtWeight(weight, 0, 1, 0, clamp);
        };
        EngineHost.Step(0.1f);
        Assert.Equal(1, head.Forward.X, 3);
        // Half the weight gives half of the 90 degrees to the point.
        weight = 0.5f;
        EngineHost.Step(0.1f);
        Assert.Equal(45, Vector3.Angle(Vector3.Forward, head.Forward), 1);
        (weight, clamp) = (1, 0.75f);
        // The full turn would be 90 degrees; 45 fits a limit of 180 × (1 - 0.75).
        EngineHost.Step(0.1f);
        Assert.Equal(45, Vector3.Angle(Vector3.Forward, head.Forward), 1);
    }

    [Fact]
    public void Jobs_have_the_last_word_and_clips_carry_numbers()
    {
        using var numbers = new AnimatedFloats(player, "Stands", "Unknown");
        var nod = player.InsertOutputJob(new Nod { Head = animator.BindStream(head), Degrees = 10 });
        EngineHost.Step(0.1f);
        EngineHost.Step(0.1f);
        // No curve is called Unknown, and its number reads 0.
        Assert.Equal((0.5f, 0), (numbers[0], numbers[1]));
        // Still 10 after two steps: the job adds its turn to a fresh pose, not to its own last
        // result.
        Assert.Equal(10, head.LocalEulerAngles.X, 3);
        nod.SetData(new Nod { Head = animator.BindStream(head), Degrees = 20 });
        EngineHost.Step(0.1f);
        Assert.Equal(20, head.LocalEulerAngles.X, 3);
        nod.Remove();
        EngineHost.Step(0.1f);
        Assert.Equal(0, head.LocalEulerAngles.X, 3);
    }

    struct Nod : IPoseJob
    {
        public StreamTransform Head;
        public float Degrees;

        public readonly void ProcessRootMotion(PoseStream s) { }
        public readonly void ProcessAnimation(PoseStream s) => Head.SetLocalRotation(s, Head.GetLocalRotation(s) * Quaternion.Euler(Degrees, 0, 0));
    }
}
