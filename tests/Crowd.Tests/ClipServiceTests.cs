/*
 * Plays clips on one entity and checks the events they tell, the poses they give and the way they
 * move the body, and lets bone chains reach for a goal. What has to be remembered from call to
 * call lies in the buffers of that entity, so the order of calls within a test matters. Motion
 * wraps a clip and a time as the one thing that the body plays, always under the same state, so
 * that a later call carries on from an earlier one.
 */
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Entities;

namespace Crowd.Tests;

/// <summary>What clips tell of, and where they take a body.</summary>
public sealed class ClipServiceTests : IDisposable
{
    const uint State = 7;

    readonly EntityStore store = new();
    readonly Entity body;

    /// <summary>
    /// The three buffers have to be in the archetype, as Buffer fetches them from this entity.
    /// </summary>
    public ClipServiceTests() =>
        body = store.Create(store.CreateArchetype(typeof(PreviousProcessedAnimationComponent), typeof(AnimationEventComponent), typeof(RootMotionAnimationStateComponent)));

    public void Dispose() => store.Dispose();

    /// <summary>The clip tells of 1 soon after its beginning and of 2 shortly before its end.</summary>
    [Theory]
    [InlineData(0.9f, 1.1f, true, new[] { 2, 1 })]
    [InlineData(0.5f, 2.5f, true, new[] { 2, 1, 2, 1 })]
    [InlineData(0.99f, 0.01f, true, new[] { 2, 1 })]
    [InlineData(0.9f, 1.3f, false, new[] { 2 })]
    [InlineData(1f, 1.5f, false, new int[0])]
    [InlineData(0.95f, 0.95f, true, new int[0])]
    public void Each_thing_is_told_when_the_clip_comes_past(float from, float to, bool isLooping, int[] told)
    {
        // The events lie at 0.05 and 0.95. From 0.9 to 1.1 the clip passes 0.95 and then 1.05,
        // which is 0.05 of the next round. From 0.99 to 0.01 it runs backwards and meets 0.95
        // first. Without looping nothing comes after 1, and a clip that stands still tells
        // nothing.
        using var builder = new BlobBuilder();
        // With a length of 1, seconds and rounds are the same number.
        ref var clip = ref builder.Root<AnimationClipBlob>();
        (clip.length, clip.looped) = (1, isLooping);
        var events = builder.Allocate(ref clip.events, 2);
        (events[0], events[1]) = (new() { time = 0.05f, intParam = 1 }, new() { time = 0.95f, intParam = 2 });
        using var made = builder.Build<AnimationClipBlob>();
        // Only sets where the clip was; what it tells is not checked.
        Tell(from);
        Assert.Equal(told, Tell(to));
        // What plays no more tells of the rest of the frame.
        ClipEvents.Tell(0.1f, [], Buffer<PreviousProcessedAnimationComponent>(), Buffer<AnimationEventComponent>());
        // The first call without motions may still tell something, so the buffer is checked after
        // the second, when nothing is left to tell.
        ClipEvents.Tell(0.1f, [], Buffer<PreviousProcessedAnimationComponent>(), Buffer<AnimationEventComponent>());
        Assert.Equal(0, Buffer<AnimationEventComponent>().Length);

        int[] Tell(float time)
        {
            ClipEvents.Tell(0, [Motion(made, time)], Buffer<PreviousProcessedAnimationComponent>(), Buffer<AnimationEventComponent>());
            // Copied out, because the next call changes the buffer.
            return [.. Buffer<AnimationEventComponent>().AsSpan().ToArray().Select(one => one.intParam)];
        }
    }

    /// <summary>Curves that bend, stand still, go in steps, and have their keys at other times than those of other bones.</summary>
    [Fact]
    public void A_whole_clip_is_read_as_its_curves_are()
    {
        // Each slope serves on both sides of its key, and an infinite one makes a step that holds
        // the value until the next key.
        static CurveKey[] Keys(params (float Time, float Value, float Slope)[] keys) => Array.ConvertAll(keys, key => new CurveKey { Time = key.Time, Value = key.Value, InTangent = key.Slope, OutTangent = key.Slope });
        var still = Keys((0, 0, 0));
        // The rows with four curves are rotations. 0.6 and 0.8 give a quaternion of length 1 at
        // the keys but not between them, hence the Normalize in the comparison.
        var file = CrowdFiles.Clip("clip", 1, true, 0,
        [
            ("Hips", 0, [Keys((0, 0, 1), (0.4f, 2, -3), (1, 0, 1)), Keys((0, 1, float.PositiveInfinity), (0.4f, 5, float.PositiveInfinity), (1, 7, 0)), still]),
            ("Hips", 1, [Keys((0, 0, 2), (0.7f, 0.6f, 0), (1, 0, 0)), still, still, Keys((0, 1, 0), (0.7f, 0.8f, 0), (1, 1, 0))]),
            ("Head", 1, [still, Keys((0.2f, 0, 0), (0.9f, 0.6f, 0)), still, Keys((0.2f, 1, 0), (0.9f, 0.8f, 0))]),
            ("Head", 2, [Keys((0, 1, 0), (1, 3, 0)), still, still]),
        ]);
        Assert.True(BlobFile.TryRead<AnimationClipBlob>(file, ECSModelResourceManager.FileVersion, out var clip));
        using var rig = BlobTests.Rig();
        try
        {
            // If the clip had no rows, the comparison below would not test them.
            Assert.NotNull(ClipRows.Of(ref clip.Value));
            // On keys, between them, just before the step at 0.4, and at 1.3, past the end, where
            // the looped clip has to look as it does at 0.3.
            foreach (var time in (float[])[0, 0.1f, 0.2f, 0.39f, 0.4f, 0.55f, 0.7f, 0.95f, 1.3f])
            {
                var pose = RigPoser.Rest(ref rig.Value, []);
                RigPoser.Play(ref rig.Value, [Motion(clip, time)], pose, false);
                for (var i = 1; i < pose.Length; i++)
                {
                    // The rest pose as Rig builds it, which a bone without a track has to keep.
                    var expected = new LocalTransform { Position = rig.Value.bones[i].refPose.pos, Rotation = Quaternion.Identity, Scale = Vector3.One };
                    if (clip.Value.IndexOf(rig.Value.bones[i].hash) is >= 0 and var track)
                    {
                        var parts = BoneSampler.Sample(ref clip.Value.bones[track], default, time % 1, out var sample);
                        // Without position curves, as for the Head, the bone stays at its rest
                        // position. Rotation and scale are taken from the sampler even where the
                        // clip has no curves for them.
                        expected = new() { Position = (parts & TransformParts.Position) != 0 ? sample.Position : expected.Position, Rotation = Quaternion.Normalize(sample.Rotation), Scale = sample.Scale };
                    }
                    // One number for all three differences. The angle is in degrees, so a tenth of
                    // a degree alone uses up the whole tolerance.
                    Assert.InRange((pose[i].Position - expected.Position).Length + (pose[i].Scale - expected.Scale).Length + Quaternion.Angle(pose[i].Rotation, expected.Rotation) / 100, 0, 0.001f);
                }
            }
        }
        finally
        {
            // Rows are dropped while their blobs still exist: the clip is disposed just below and
            // the rig when the method ends. The finally block sees to it after a failed assertion
            // too.
            RigRows.Drop(rig);
            ClipRows.Drop(clip);
            clip.Dispose();
        }
    }

    /// <summary>The clip goes two metres in each round.</summary>
    [Fact]
    public void A_body_goes_on_from_round_to_round()
    {
        using var rig = BlobTests.Rig();
        using var builder = new BlobBuilder();
        ref var clip = ref builder.Root<AnimationClipBlob>();
        (clip.length, clip.looped, clip.additiveReferencePoseTime) = (1, true, -1);
        // The movement of the whole body has a track of its own, under a hash made from that of
        // the root bone.
        var track = BodySteps.TrackOf(rig.Value.bones[0].hash);
        // A table for the single track, without which it could not be looked up by its hash.
        PerfectHash.MakeTable([new Hash128PerfectHashed(track)]).CopyTo(builder.Allocate(ref clip.bonesPerfectHashSeedTable, 1));
        ref var bone = ref builder.Allocate(ref clip.bones, 1)[0];
        bone.hash = track;
        ref var curve = ref builder.Allocate(ref bone.animationCurves, 1)[0];
        (curve.bindingType, curve.channelIndex) = (BindingType.Translation, 2);
        // With a slope of 2 at both ends the curve is a straight line, so the body is at twice the
        // time.
        var keys = builder.Allocate(ref curve.keyFrames, 2);
        (keys[0], keys[1]) = (new() { outTan = 2 }, new() { time = 1, v = 2, inTan = 2 });
        using var made = builder.Build<AnimationClipBlob>();

        // The first call has no earlier time to measure from. From 0.75 to 1.25 the body goes from
        // 1.5 to 2.5, across the seam, and two full rounds more make 4.
        Assert.Equal(0, Step(0.75f), 1e-5f);
        Assert.Equal(1, Step(1.25f), 1e-5f);
        Assert.Equal(4, Step(3.25f), 1e-5f);

        float Step(float time) => RigPoser.StepOf(ref rig.Value, [Motion(made, time)], Buffer<RootMotionAnimationStateComponent>()).Position.Z;
    }

    [Fact]
    public void A_chain_of_bones_reaches_for_something_and_keeps_its_lengths()
    {
        using var blob = BlobTests.Rig();
        ref var rig = ref blob.Value;
        int IndexOf(string bone) => blob.Value.IndexOf(FixedStringExtensions.CalculateHash128(bone));
        var (hips, spine, head) = (IndexOf("Hips"), IndexOf("Spine"), IndexOf("Head"));
        var places = new Matrix4x4[rig.bones.Length];
        var pose = RigPoser.Rest(ref rig, []);
        RigPoser.Place(ref rig, pose, places);
        var made = new AnimationDynamicboneStream(ref rig, pose, places);
        // This is 1.5 away from the hips, and the two bones of length 1 reach as far as 2, so the
        // goal can be met.
        var goal = made[hips] + new Vector3(1, 1, 0.5f);
        RigChains.Reach(made, new() { root = hips, tip = head, numIterations = 30, weight = 1, threshold = 1e-8f }, goal);
        Assert.InRange((made[head] - goal).Length, 0, 0.001f);
        // Reaching may only turn the bones; both must still be 1 long.
        Assert.Equal((1f, 1f), (MathF.Round((made[spine] - made[hips]).Length, 3), MathF.Round((made[head] - made[spine]).Length, 3)));

        // With full weights the spine has to land on the given place itself, not somewhere on the
        // way.
        RigChains.Lead(made, new() { bone = spine, positionWeight = 1, rotationWeight = 1 }, Matrix4x4.Trs(Vector3.Right, Quaternion.Euler(0, 90, 0), Vector3.One));
        Assert.InRange((made[spine] - Vector3.Right).Length, 0, 0.001f);
        RigRows.Drop(blob);
    }

    DynamicBuffer<T> Buffer<T>() where T : unmanaged, IBufferElement => store.Buffer<T>(body);

    /// <summary>
    /// Refers to the clip inside its blob, so the blob must not be disposed while the motion is in
    /// use.
    /// </summary>
    static AnimationToProcessComponent Motion(BlobRef<AnimationClipBlob> clip, float time) =>
        new() { animation = ExternalBlobPtr<AnimationClipBlob>.Create(ref clip.Value), time = time, stateID = State, weight = 1, layerWeight = 1 };
}
