/*
 * Lets a job change the poses of many transforms from several threads without touching the
 * transforms there. The calling thread reads the poses into an array, the job works on a copy, and
 * the calling thread then writes back only what differs. If the job throws, nothing is written
 * back.
 */
using System.Buffers;

namespace VeltEngine;

public static partial class Jobs
{
    const int TransformsAtOnce = 64;

    public static JobHandle ScheduleTransforms<T>(T job, IReadOnlyList<Transform> transforms, JobHandle after = default) where T : ITransformJob
    {
        var count = transforms.Count;
        // Rented arrays may be longer than asked for and hold old data, so all steps below go by
        // count, not by Length.
        var before = ArrayPool<TransformAccess>.Shared.Rent(count);
        var poses = ArrayPool<TransformAccess>.Shared.Rent(count);
        try
        {
            for (var i = 0; i < count; i++)
                before[i] = Read(transforms[i]);
            before.AsSpan(0, count).CopyTo(poses);
            ScheduleFor(new PoseJob<T> { Job = job, Poses = poses }, count, TransformsAtOnce, after);
            // Validity comes from the pose read before, so a job that changes IsValid has no
            // influence here.
            for (var i = 0; i < count; i++)
                if (before[i].IsValid)
                    Write(transforms[i], before[i], poses[i]);
        }
        finally
        {
            ArrayPool<TransformAccess>.Shared.Return(before);
            ArrayPool<TransformAccess>.Shared.Return(poses);
        }
        return default;
    }

    /// <summary>
    /// A missing transform still takes up its index, and the job is called for it with IsValid
    /// false.
    /// </summary>
    static TransformAccess Read(Transform? t) => t == null ? default : new()
    {
        Position = t.Position, Rotation = t.Rotation, LocalPosition = t.LocalPosition, LocalRotation = t.LocalRotation,
        LocalScale = t.LocalScale, LocalToWorld = t.LocalToWorld, IsValid = true,
    };

    /// <summary>
    /// Where a job changed both the local and the world value, the local one wins and the other is
    /// dropped.
    /// </summary>
    static void Write(Transform t, in TransformAccess before, in TransformAccess now)
    {
        if (!now.LocalScale.Equals(before.LocalScale))
            t.LocalScale = now.LocalScale;
        if (!now.LocalPosition.Equals(before.LocalPosition))
            t.LocalPosition = now.LocalPosition;
        else if (!now.Position.Equals(before.Position))
            t.Position = now.Position;
        if (!now.LocalRotation.Equals(before.LocalRotation))
            t.LocalRotation = now.LocalRotation;
        else if (!now.Rotation.Equals(before.Rotation))
            t.Rotation = now.Rotation;
    }

    struct PoseJob<T> : IForJob where T : ITransformJob
    {
        public T Job;
        public TransformAccess[] Poses;

        /// <summary>
        /// Passed by reference into the shared array, so changes survive although each thread has
        /// its own copy of the struct.
        /// </summary>
        public void Execute(int index) => Job.Execute(index, ref Poses[index]);
    }
}
