/*
 * Computes a camera that circles its target, with the height and angle taken from two axes.
 * Compute places it on the orbit curve, aims it, runs the extensions after each stage and then
 * stores the state that State returns. The three rigs are child objects that hold damping and
 * composer settings, and the two nearest to the height are mixed. The followed point and the aim
 * carry over from one frame to the next.
 */
namespace VeltEngine.Camrig;

/// <summary>Circles about what it follows, on a curve through three orbits.</summary>
public sealed class CamrigFreeLook : CamrigCameraBase
{
    static readonly string[] RigNames = ["TopRig", "MiddleRig", "BottomRig"];

    public bool m_CommonLens = true;
    public LensSettings m_Lens = LensSettings.Default;
    public TransitionParams m_Transitions;
    /// <summary>0 at the bottom, 1 at the top.</summary>
    public AxisState m_YAxis = new() { Value = 0.5f, m_MaxValue = 1 };
    /// <summary>Degrees about the vertical.</summary>
    public AxisState m_XAxis = new() { m_MinValue = -180, m_MaxValue = 180, m_Wrap = true };
    public Recentering m_YAxisRecentering, m_RecenterToTargetHeading;
    public Heading m_Heading;
    public RigBindingMode m_BindingMode = RigBindingMode.WorldSpace;
    /// <summary>0 bends at the middle orbit, 1 runs smoothly through it.</summary>
    public float m_SplineCurvature = 0.5f;
    /// <summary>Top, middle, bottom.</summary>
    public Orbit[] m_Orbits = [new() { m_Height = 4.5f, m_Radius = 1.75f }, new() { m_Height = 2.5f, m_Radius = 3 }, new() { m_Height = 0.4f, m_Radius = 1.3f }];

    readonly CamrigRig?[] rigs = new CamrigRig?[3];
    CameraState state = CameraState.Default;
    FollowedPoint followed;
    Aim aim;

    public override CameraState State => state;

    internal override RigBlendHint BlendHint => m_Transitions.m_BlendHint;

    /// <param name="i">0 top, 1 middle, 2 bottom</param>
    public CamrigRig GetRig(int i)
    {
        // A rig is sought once by its child's name, created if there is none, and then kept, so
        // settings made on it last.
        if (rigs[i] is { } known)
            return known;
        var node = Transform.Find(RigNames[i])?.Scenode;
        if (node is null)
        {
            node = new Scenode(RigNames[i]);
            node.Transform.SetParent(Transform, false);
        }
        return rigs[i] = new(node);
    }

    private protected override void Compute(float deltaTime)
    {
        // Begins from a clean state, so corrections from the last frame do not pile up. Without a
        // Follow target, the camera stays where its transform is.
        var next = CameraState.Default;
        (next.Lens, next.RawPosition, next.RawOrientation) = (m_Lens, Transform.Position, Transform.Rotation);
        // The middle orbit and the neighbour that the height lies towards.
        var height = Mathf.Clamp01(m_YAxis.Value);
        // At exactly 0.5 the bottom rig is chosen, but its share is 0. At 0.75 the top and middle
        // rigs count half each.
        var (middle, outer) = (GetRig(1), GetRig(height > 0.5f ? 0 : 2));
        var share = MathF.Abs(height - 0.5f) * 2;
        if (Follow is { } target && target)
        {
            // In the two world modes the angle is independent of the target; in the others the
            // target's own heading is added, so the camera swings round with it.
            var turn = Quaternion.Euler(0, m_XAxis.Value + m_Heading.m_Bias + (m_BindingMode is RigBindingMode.WorldSpace or RigBindingMode.SimpleFollowWithWorldUp ? 0 : target.Rotation.EulerAngles.Y), 0);
            var damping = Vector3.Lerp(DampingOf(middle), DampingOf(outer), share);
            var orbit = OrbitAt(height);
            next.RawPosition = followed.Update(target.Position, turn, damping, deltaTime) + turn * new Vector3(0, orbit.m_Height, -orbit.m_Radius);
        }
        // Runs before the aim, so a position changed here is what the aim starts from. HasLookAt
        // is not yet set at this stage.
        Extend(RigStage.Body, ref next, deltaTime);
        if (LookAt is { } seen && seen)
        {
            var offset = Vector3.Lerp(middle.Composer.m_TrackedObjectOffset, outer.Composer.m_TrackedObjectOffset, share);
            (next.HasLookAt, next.ReferenceLookAt) = (true, seen.Position + seen.Rotation * offset);
            // Settings are mixed rather than the rigs' results, so a single aim keeps its angles
            // while the height changes.
            aim.Update(AimSettings.Lerp(middle.Composer.Settings, outer.Composer.Settings, share), ref next, deltaTime);
        }
        Extend(RigStage.Aim, ref next, deltaTime);
        Extend(RigStage.Noise, ref next, deltaTime);
        Extend(RigStage.Finalize, ref next, deltaTime);
        state = next;
        // The raw values are written without corrections, because the next run may start from this
        // transform and a shake would otherwise add up.
        Transform.SetPositionAndRotation(next.RawPosition, next.RawOrientation);
    }

    static Vector3 DampingOf(CamrigRig rig) => new(rig.Body.m_XDamping, rig.Body.m_YDamping, rig.Body.m_ZDamping);

    /// <summary>A cubic from the bottom to the middle and one from there to the top.</summary>
    Orbit OrbitAt(float height)
    {
        // The array needs at least three orbits, in the order top, middle, bottom.
        var (top, middle, bottom) = (m_Orbits[0], m_Orbits[1], m_Orbits[2]);
        var slope = new Vector2(top.m_Height - bottom.m_Height, top.m_Radius - bottom.m_Radius) * 0.5f;
        // Each half runs over its own 0 to 1: height 0.25 is halfway up the lower part, 0.75
        // halfway up the upper.
        return height < 0.5f ? Between(bottom, middle, slope, height * 2, false) : Between(middle, top, slope, height * 2 - 1, true);
    }

    Orbit Between(in Orbit from, in Orbit to, Vector2 smooth, float t, bool isUpper)
    {
        var straight = new Vector2(to.m_Height - from.m_Height, to.m_Radius - from.m_Radius);
        // At curvature 0 each part meets the middle with its own straight slope, which leaves a
        // bend; at 1 both share one slope. By default the height slopes there are 2.075 below and
        // 2.025 above.
        var atMiddle = straight + (smooth - straight) * m_SplineCurvature;
        var (begin, end) = isUpper ? (atMiddle, straight) : (straight, atMiddle);
        return new() { m_Height = Cubic(from.m_Height, to.m_Height, begin.X, end.X, t), m_Radius = Cubic(from.m_Radius, to.m_Radius, begin.Y, end.Y, t) };
    }

    /// <summary>
    /// Gives a at t 0 and b at t 1, leaving and arriving with the two slopes. Halfway it is the
    /// mean of a and b plus an eighth of slopeA - slopeB: at height 0.25 the default radius is
    /// about 2.24, not 2.15.
    /// </summary>
    static float Cubic(float a, float b, float slopeA, float slopeB, float t)
    {
        var (t2, t3) = (t * t, t * t * t);
        return a * (2 * t3 - 3 * t2 + 1) + slopeA * (t3 - 2 * t2 + t) + b * (3 * t2 - 2 * t3) + slopeB * (t3 - t2);
    }
}
