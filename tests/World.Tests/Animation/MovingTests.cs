/*
 * Plays a person's base states on a BodyStage and looks at the bones after each frame. One test
 * learns how fast each joint turns inside the clips and then allows little more than that while
 * states follow one another. The other moves the body at a fixed speed and measures how far a foot
 * slides while it is down. Both set states through Play, which writes the model's attribute, and
 * both count on sixty frames a second.
 */
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Bodies;

namespace World.Tests.Animation;

/// <summary>People as they move through the world, seen bone by bone.</summary>
public class MovingTests
{
    const int Woman = 2;

    /// <summary>Degrees a second by which a joint may be quicker than in the clips.</summary>
    const float Pop = 800;

    [Fact]
    public void No_joint_jumps_from_one_state_to_the_next() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        // Dynamic bones would add turns of their own to those of the clips.
        model.GetZModelComp<DynamicBoneComp>()!.Enabled = false;
        var body = ((AnimComp)model.AnimComp!).Animator!.Transform;
        var joints = Joints(body);
        var turns = new Quaternion[joints.Length];
        var fastest = new float[joints.Length];
        Remember();

        // How quick joints are in the clips themselves.
        var controller = ((AnimComp)model.AnimComp!).Controller!;
        // Each state of the sequence further down must be in this list too, or its joints are held
        // to limits learned from other clips. The limit is one maximum per joint over all of these
        // states.
        foreach (var (state, seconds) in new[]
        {
            (EAnimBase.EIdle, 1f), (EAnimBase.EWalk, 0.9f), (EAnimBase.ERun, 0.7f), (EAnimBase.EJump, 0.25f), (EAnimBase.EJumpFall, 0.5f), (EAnimBase.EJumpEnd, 0.45f), (EAnimBase.ERunEnd, 0.75f),
        })
        {
            controller.PlayBaseState(state, 0, fadeDuration: 0);
            // The first frame after a switch is remembered but not measured, because without a
            // fade the pose jumps there and would raise the limit.
            stage.Pass(1 / 60f, Remember);
            stage.Pass(seconds, () => Measure((joint, speed) => fastest[joint] = MathF.Max(fastest[joint], speed)));
        }
        var worst = (Speed: 0f, Joint: "", State: EAnimBase.ENone);
        foreach (var (state, seconds) in new[]
        {
            (EAnimBase.EIdle, 0.5f), (EAnimBase.EWalk, 0.4f), (EAnimBase.ERun, 0.6f), (EAnimBase.ERunEnd, 0.1f), (EAnimBase.ERun, 0.3f), (EAnimBase.EJump, 0.25f), (EAnimBase.EJumpFall, 0.4f),
            (EAnimBase.EJumpEnd, 0.1f), (EAnimBase.EJump, 0.2f), (EAnimBase.EJumpFall, 0.3f), (EAnimBase.EJumpEnd, 0.8f), (EAnimBase.ERun, 0.3f), (EAnimBase.ERunEnd, 1.5f),
        })
        {
            // Unlike the measuring loop, this goes through the model's attribute and sets no fade
            // of zero, so the change of state itself is under test.
            Play(model, state);
            stage.Pass(seconds, () => Measure((joint, speed) =>
            {
                // What counts is the excess over the joint's own limit. With Pop at 800, a joint
                // fails when it turns some 13 degrees further in one frame than the clips ever
                // make it.
                if (speed - fastest[joint] > worst.Speed)
                    worst = (speed - fastest[joint], joints[joint].Name, state);
            }));
        }
        Assert.True(worst.Speed < Pop, $"{worst.Joint} turns {worst.Speed:f0} degrees a second too fast when {worst.State} begins");

        void Remember()
        {
            for (var i = 0; i < joints.Length; i++)
                turns[i] = joints[i].LocalRotation;
        }

        void Measure(Action<int, float> speed)
        {
            // The angle of one frame times sixty is degrees a second: 10 degrees make 600.
            // Remember must follow, so that the next frame is compared with this one.
            for (var i = 0; i < joints.Length; i++)
                speed(i, Quaternion.Angle(turns[i], joints[i].LocalRotation) * 60);
            Remember();
        }
    });

    [Theory]
    [InlineData(EAnimBase.EWalk, 1.6f)]
    [InlineData(EAnimBase.EWalk, 1.4f)]
    [InlineData(EAnimBase.ERun, 4.5f)]
    [InlineData(EAnimBase.ERun, 4)]
    public void Feet_stand_still_on_the_ground_while_the_body_goes_on(EAnimBase state, float speed) => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        model.AnimComp!.CullingMode = AnimatorCullingMode.AlwaysAnimate;
        Play(model, state);
        var animator = ((AnimComp)model.AnimComp!).Animator!;
        var ankles = new[] { HumanBone.LeftFoot, HumanBone.RightFoot }.Select(bone => animator.GetBone(bone)!).ToArray();
        var steps = new List<Vector3>[] { [], [] };
        var place = 0f;
        Go(1.5f, null);
        Go(2, () =>
        {
            for (var foot = 0; foot < 2; foot++)
                steps[foot].Add(ankles[foot].Position);
        });

        foreach (var foot in steps)
        {
            // A foot counts as down within a centimetre of its lowest height, so no fixed ankle
            // height is needed.
            var ground = foot.Min(at => at.Y) + 0.01f;
            var (slip, onGround) = (0f, 0);
            for (var i = 1; i < foot.Count; i++)
            {
                // Slip adds up over neighbouring frames with the foot down and starts again at
                // zero once it lifts. At 1.6 a second the body moves 2.7 cm a frame, so a foot
                // carried along with it breaks the 4 cm limit in two frames.
                slip = foot[i].Y <= ground && foot[i - 1].Y <= ground ? slip + MathF.Abs(foot[i].Z - foot[i - 1].Z) : 0;
                onGround += slip > 0 ? 1 : 0;
                Assert.True(slip < 0.04f, $"a foot slips {slip * 100:f1} cm");
            }
            // Without enough frames on the ground the slip check would pass without having tested
            // anything.
            Assert.True(onGround > 5);
        }

        void Go(float seconds, Action? look) => stage.Pass(seconds, () =>
        {
            // The look comes before the move, so it sees the pose that belongs to the place set a
            // frame ago.
            look?.Invoke();
            model.SetAttrGoPosition(new(0, 0, place += speed / 60));
        });
    });

    static Transform[] Joints(Transform root) => [.. Below(root).Where(bone => bone.Name.EndsWith("_J", StringComparison.Ordinal))];

    /// <summary>
    /// Depth first, with a parent before its children and the root left out. The resulting order is
    /// the index that turns and fastest share with the joints.
    /// </summary>
    static IEnumerable<Transform> Below(Transform at) => Enumerable.Range(0, at.ChildCount).Select(at.GetChild).SelectMany(child => Below(child).Prepend(child));

    internal static void Play(ZModel model, EAnimBase state) => model.SetAttrAnimBase(AnimBaseData.Rent(state, -1, default));
}
