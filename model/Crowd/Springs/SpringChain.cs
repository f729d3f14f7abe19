using System.Runtime.CompilerServices;

namespace Orvex.ZGame;

/// <summary>
/// Lets a chain of bones swing: hair, tails, the hem of a coat. Its bones lie with its owner. The compiler takes the small arithmetic
/// into a method only as long as that one is of moderate size, so the steps are kept apart.
/// </summary>
public struct SpringChain
{
    const int MostSteps = 3;

    /// <summary>Who is put somewhere else takes the hair along as it is.</summary>
    const float Jump = 2;

    /// <summary>A share of the size; who grows more than that begins anew.</summary>
    const float Growth = 0.001f;

    /// <summary>Steps a second; 0 for one in each frame.</summary>
    public float UpdateRate;

    /// <summary>From 0, where nothing swings, to 1.</summary>
    public float Weight;
    public Vector3 Force;

    /// <summary>Along this axis of its parent no bone swings: 1 to 3, or 0 for none.</summary>
    public int FreezeAxis;

    bool hasBegun;
    float scale, carried;
    Vector3 place, move, rootPosition, lastRootPosition;
    Quaternion rootRotation, lastRootRotation;

    /// <summary>It begins anew where the clips have it.</summary>
    public void Stop() => hasBegun = false;

    /// <param name="body">where the whole body is</param>
    /// <param name="position">of what the first bone hangs on, as <paramref name="rotation"/> and <paramref name="size"/></param>
    public void Begin(Span<SpringBone> bones, Vector3 body, Vector3 position, Quaternion rotation, float size)
    {
        hasBegun &= MathF.Abs(size - scale) <= scale * Growth;
        (scale, move, place) = (size, body - place, body);
        (lastRootPosition, lastRootRotation, rootPosition, rootRotation) = (rootPosition, rootRotation, position, rotation);
        if (hasBegun && move.SquaredLength < Jump * Jump)
            return;
        (lastRootPosition, lastRootRotation) = (rootPosition, rootRotation);
        if (!hasBegun)
            ToClips(bones, 1);
        foreach (ref var bone in bones)
            (bone.Position, bone.Previous) = hasBegun ? (bone.Position + move, bone.Previous + move) : (bone.RestPosition, bone.RestPosition);
        (carried, move, hasBegun) = (hasBegun ? carried : 0, default, true);
    }

    /// <param name="dt">Long frames take several steps, short ones may take none.</param>
    public void Swing(float dt, Span<SpringBone> bones, ReadOnlySpan<SpringCollider> shapes)
    {
        var step = UpdateRate > 0 ? 1 / UpdateRate : dt;
        carried = Math.Min(carried + dt, step * (MostSteps + 0.5f));
        var steps = step > 0 ? (int)(carried / step + 1e-3f) : 0;
        carried = Math.Max(carried - steps * step, 0);
        for (var i = 1; i <= steps; i++)
        {
            ToClips(bones, (float)i / steps);
            Move(bones, shapes, 1f / steps);
        }
        if (steps == 0)
            Follow(bones);
        Turn(bones);
    }

    /// <summary>How a bone stands to its parent now.</summary>
    public readonly Quaternion TurnOf(ReadOnlySpan<SpringBone> bones, int bone) =>
        Quaternion.Inverse(bones[bone].Parent < 0 ? rootRotation : bones[bones[bone].Parent].Rotation) * bones[bone].Rotation;

    /// <summary>Bones point to where the next ones have come.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void Turn(Span<SpringBone> bones)
    {
        for (var i = 1; i < bones.Length; i++)
        {
            ref var bone = ref bones[i];
            ref var parent = ref bones[bone.Parent];
            var (rest, now) = (parent.Rotation * bone.LocalPosition, bone.Position - parent.Position);
            // Where several hang on one bone, the first leads.
            if (i == bone.Parent + 1)
                parent.Rotation = Quaternion.FromToRotation(rest, now) * parent.Rotation;
        }
    }

    /// <summary>Where the clips have the chain after a part of the frame.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    readonly void ToClips(Span<SpringBone> bones, float part)
    {
        var (position, rotation) = (Vector3.Lerp(lastRootPosition, rootPosition, part), Quaternion.Lerp(lastRootRotation, rootRotation, part));
        foreach (ref var bone in bones)
        {
            var (from, turn) = bone.Parent < 0 ? (position, rotation) : (bones[bone.Parent].RestPosition, bones[bone.Parent].Rotation);
            bone.RestPosition = from + turn * (bone.LocalPosition * scale);
            bone.Rotation = turn * bone.LocalRotation;
        }
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    readonly void Move(Span<SpringBone> bones, ReadOnlySpan<SpringCollider> shapes, float part)
    {
        bones[0].Previous = bones[0].Position;
        bones[0].Position = bones[0].RestPosition;
        for (var i = 1; i < bones.Length; i++)
        {
            ref var bone = ref bones[i];
            var (speed, carriedAlong) = (bone.Position - bone.Previous, move * (bone.Inert * part));
            bone.Previous = bone.Position + carriedAlong;
            bone.Position += speed * (1 - bone.Damping) + Force * scale + carriedAlong;
            Hold(ref bone, bones[bone.Parent], bone.Elasticity);
            foreach (ref readonly var shape in shapes)
                bone.Position = shape.Push(bone.Position, bone.Radius * scale);
            if (FreezeAxis != 0)
            {
                var axis = bones[bone.Parent].Rotation * (FreezeAxis switch { 1 => Vector3.Right, 2 => Vector3.Up, _ => Vector3.Forward });
                bone.Position -= axis * Vector3.Dot(axis, bone.Position - bones[bone.Parent].Position);
            }
            KeepLength(ref bone, bones[bone.Parent]);
        }
    }

    /// <summary>Between two steps all only moves along.</summary>
    readonly void Follow(Span<SpringBone> bones)
    {
        ToClips(bones, 1);
        bones[0].Previous = bones[0].Position;
        bones[0].Position = bones[0].RestPosition;
        for (var i = 1; i < bones.Length; i++)
        {
            ref var bone = ref bones[i];
            bone.Position += move;
            bone.Previous += move;
            Hold(ref bone, bones[bone.Parent], 0);
            KeepLength(ref bone, bones[bone.Parent]);
        }
    }

    /// <summary>Draws a bone to where the clips have it, and lets it go no further from there than it is stiff.</summary>
    readonly void Hold(ref SpringBone bone, in SpringBone parent, float elasticity)
    {
        var stiffness = 1 + Mathf.Clamp01(Weight) * (bone.Stiffness - 1);
        var rest = parent.Position + parent.Rotation * (bone.LocalPosition * scale);
        bone.Position += (rest - bone.Position) * elasticity;
        if (stiffness <= 0)
            return;
        var (back, most) = (rest - bone.Position, bone.LocalPosition.Length * scale * (1 - stiffness) * 2);
        if (back.Length is var distance && distance > most)
            bone.Position += back * ((distance - most) / distance);
    }

    static void KeepLength(ref SpringBone bone, in SpringBone parent)
    {
        var (way, length) = (bone.Position - parent.Position, (bone.RestPosition - parent.RestPosition).Length);
        if (way.Length is var now and > 0)
            bone.Position = parent.Position + way * (length / now);
    }
}
