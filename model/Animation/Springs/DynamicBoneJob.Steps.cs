using VeltEngine;

namespace Orvex.ZGame;

// A frame: places are read, the chain swings on any thread, its bones are turned.
partial class DynamicBoneJob
{
    const int MostSteps = 3;

    /// <summary>Who is put somewhere else takes the hair along as it is.</summary>
    const float Jump = 2;

    readonly List<SpringCollider> shapes = [];
    bool hasBegun;
    float scale, carried;
    Vector3 place, move, rootPosition, lastRootPosition;
    Quaternion rootRotation = Quaternion.Identity, lastRootRotation = Quaternion.Identity;

    public void Read()
    {
        var root = m_Root!.Parent ?? Transform;
        (scale, move, place) = (MathF.Abs(root.LossyScale.X), Transform.Position - place, Transform.Position);
        (lastRootPosition, lastRootRotation, rootPosition, rootRotation) = (rootPosition, rootRotation, root.Position, root.Rotation);
        foreach (ref var bone in bones.AsSpan())
            if (bone.Bone is { } transform && transform)
                (bone.LocalPosition, bone.LocalRotation) = (transform.LocalPosition, transform.LocalRotation);
        shapes.Clear();
        foreach (var collider in colliders)
            if (collider)
                shapes.Add(collider.Now);
        if (hasBegun && move.SquaredLength < Jump * Jump)
            return;
        (lastRootPosition, lastRootRotation, move) = (rootPosition, rootRotation, default);
        if (hasBegun)
            return;
        (hasBegun, carried) = (true, 0);
        ToClips(1);
        foreach (ref var bone in bones.AsSpan())
            bone.Position = bone.Previous = bone.RestPosition;
    }

    /// <param name="dt">Long frames take several steps, short ones may take none.</param>
    public void Swing(float dt)
    {
        var step = m_UpdateRate > 0 ? 1 / m_UpdateRate : dt;
        carried = Math.Min(carried + dt, step * (MostSteps + 0.5f));
        var steps = step > 0 ? (int)(carried / step + 1e-3f) : 0;
        carried = Math.Max(carried - steps * step, 0);
        for (var i = 1; i <= steps; i++)
        {
            ToClips((float)i / steps);
            Move(1f / steps);
        }
        if (steps == 0)
            Follow();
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

    public void Write()
    {
        for (var i = 0; i < bones.Length; i++)
            if (bones[i] is { Bone: { } transform } bone && transform)
                transform.LocalRotation = Quaternion.Inverse(bone.Parent < 0 ? rootRotation : bones[bone.Parent].Rotation) * bone.Rotation;
    }

    /// <summary>Where the clips have the chain after a part of the frame.</summary>
    void ToClips(float part)
    {
        var (position, rotation) = (Vector3.Lerp(lastRootPosition, rootPosition, part), Quaternion.Lerp(lastRootRotation, rootRotation, part));
        foreach (ref var bone in bones.AsSpan())
        {
            var (from, turn) = bone.Parent < 0 ? (position, rotation) : (bones[bone.Parent].RestPosition, bones[bone.Parent].Rotation);
            bone.RestPosition = from + turn * (bone.LocalPosition * scale);
            bone.Rotation = turn * bone.LocalRotation;
        }
    }

    void Move(float part)
    {
        bones[0].Previous = bones[0].Position;
        bones[0].Position = bones[0].RestPosition;
        for (var i = 1; i < bones.Length; i++)
        {
            ref var bone = ref bones[i];
            var (speed, carriedAlong) = (bone.Position - bone.Previous, move * (bone.Inert * part));
            bone.Previous = bone.Position + carriedAlong;
            bone.Position += speed * (1 - bone.Damping) + m_Force * scale + carriedAlong;
            Hold(ref bone, bones[bone.Parent], bone.Elasticity);
            foreach (var shape in shapes)
                bone.Position = shape.Push(bone.Position, bone.Radius * scale);
            if (m_FreezeAxis != FreezeAxis.None)
            {
                var axis = bones[bone.Parent].Rotation * (m_FreezeAxis switch { FreezeAxis.X => Vector3.Right, FreezeAxis.Y => Vector3.Up, _ => Vector3.Forward });
                bone.Position -= axis * Vector3.Dot(axis, bone.Position - bones[bone.Parent].Position);
            }
            KeepLength(ref bone, bones[bone.Parent]);
        }
    }

    /// <summary>Between two steps all only moves along.</summary>
    void Follow()
    {
        ToClips(1);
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
    void Hold(ref SpringBone bone, in SpringBone parent, float elasticity)
    {
        var stiffness = 1 + Mathf.Clamp01(m_Weight) * (bone.Stiffness - 1);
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
