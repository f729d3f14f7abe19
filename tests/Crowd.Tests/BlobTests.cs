/*
 * Builds small blobs in memory, turns them into file bytes and checks what comes back from whole,
 * cut and damaged ones. Rig lays out a body from the names and parents tables, File writes it and
 * Read loads it again. The other tests cover the perfect hash table and BlobAssets, whose clock is
 * a local variable that the test moves. Rig and Springs also serve the other test classes, and
 * whoever calls Rig owns the blob and has to dispose it.
 */
using Orvex.ZGame;
using VeltEngine.Entities;

namespace Crowd.Tests;

public class BlobTests
{
    const int Version = 0;

    static readonly string[] names = ["Root", "Hips", "Spine", "Head", "L_Hand", "R_Hand"];
    /// <summary>
    /// Indexes into names, not into the bones of the finished rig, which stand in another order.
    /// Head, L_Hand and R_Hand all have 2, the Spine.
    /// </summary>
    static readonly int[] parents = [-1, 0, 1, 2, 2, 2];

    [Fact]
    public void A_rig_comes_back_from_its_file_and_knows_its_bones()
    {
        using var rig = Read(File());
        Assert.True(rig.Value.IsSound());
        foreach (var name in names[1..])
            Assert.Equal(FixedStringExtensions.CalculateHash128(name), rig.Value.bones[rig.Value.IndexOf(FixedStringExtensions.CalculateHash128(name))].hash);
        // An empty hash leads to the root at 0, while a name that the rig lacks gives -1.
        Assert.Equal((0, -1), (rig.Value.IndexOf(default), rig.Value.IndexOf(FixedStringExtensions.CalculateHash128("Tail"))));
    }

    [Theory]
    [InlineData(typeof(RigDefinitionBlob))]
    [InlineData(typeof(ControllerBlob))]
    [InlineData(typeof(AnimationClipBlob))]
    [InlineData(typeof(AnimatorStatesBlob))]
    [InlineData(typeof(DynamicboneBlob))]
    public void A_file_that_is_cut_off_or_damaged_anywhere_is_refused_or_harmless(Type kind)
    {
        if (kind == typeof(RigDefinitionBlob))
            Damage<RigDefinitionBlob>(File(), blob => blob.Value.IsSound());
        else if (kind == typeof(ControllerBlob))
            Damage<ControllerBlob>(CrowdFiles.Controller(2, 1, [["Head"], null]), blob => blob.Value.IsSound());
        else if (kind == typeof(AnimationClipBlob))
            Damage<AnimationClipBlob>(CrowdFiles.Clip("nod", 1, true, 0, [("Head", 0, [[new() { Time = 0 }, new() { Time = 1, Value = 1 }]])]), blob =>
                blob.Value.IsSound() && blob.Value.IndexOf(FixedStringExtensions.CalculateHash128("Head")) is >= 0 and var bone
                && float.IsNaN(BlobCurve.SampleAnimationCurve(blob.Value.bones[bone].animationCurves[0].keyFrames.AsSpan(), 0.5f)));
        else if (kind == typeof(AnimatorStatesBlob))
            Damage<AnimatorStatesBlob>(States(), blob => blob.Value.IsSound() && blob.Value.IndexOf(1) >= 0);
        else
            Damage<DynamicboneBlob>(Springs(), blob => blob.Value.IsSound());
    }

    /// <summary>
    /// Reads the file whole, then every shorter beginning of it, then the full length with one byte
    /// changed at a time. A shortened file must be refused. A damaged one may still be read, and
    /// then use has to get through it without throwing; what use returns is not looked at.
    /// </summary>
    static void Damage<T>(byte[] file, Func<BlobRef<T>, bool> use) where T : unmanaged
    {
        Assert.True(BlobFile.TryRead<T>(file, Version, out var whole));
        use(whole);
        whole.Dispose();
        for (var length = 0; length < file.Length; length++)
            Assert.False(BlobFile.TryRead<T>(file.AsSpan(0, length), Version, out _));
        for (var at = 0; at < file.Length; at++)
        {
            // A fresh copy each time keeps the damage to a single byte, and 0xFF flips all its
            // bits, so the byte surely differs.
            var damaged = (byte[])file.Clone();
            damaged[at] ^= 0xFF;
            if (BlobFile.TryRead<T>(damaged, Version, out var blob))
                use(blob);
            // Runs after a refusal too, so TryRead has to leave something behind that can be
            // disposed.
            blob.Dispose();
        }
    }

    static byte[] States()
    {
        using var builder = new BlobBuilder();
        var states = builder.Allocate(ref builder.Root<AnimatorStatesBlob>().states, 2);
        (states[0].hash, states[1].hash) = (1, 2);
        using var made = builder.Build<AnimatorStatesBlob>();
        return BlobFile.Write(made, Version);
    }

    internal static byte[] Springs() => CrowdFiles.Springs("rig", [("Spine", 60, 1, default, 0, [("Head", -1, LocalTransform.Identity, new float[5]), (null, 0, LocalTransform.Identity, new float[5])], [0])], [("Hips", default, default, 1, false, false)]);

    [Theory]
    [InlineData(2, 3, false)]   // two that hang on each other
    [InlineData(2, 2, false)]   // one that hangs on itself
    [InlineData(2, 77, false)]
    [InlineData(0, -1, true)]
    public void Bones_that_do_not_hang_on_the_body_make_no_rig(int bone, int parent, bool isSound)
    {
        // Here i is the place in the finished rig and usual the parent's place there. 77 lies
        // beyond the six bones; the last row gives the root the -1 that it has anyway, so that rig
        // stays sound.
        using var rig = Rig((i, usual) => i == bone ? parent : usual);
        Assert.Equal(isSound, rig.Value.IsSound());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(60)]
    [InlineData(900)]
    public void Each_name_has_a_place_of_its_own(int count)
    {
        var keys = Enumerable.Range(0, count).Select(i => new Hash128PerfectHashed(FixedStringExtensions.CalculateHash128($"Bone_{i}_J"))).ToArray();
        var table = PerfectHash.MakeTable<Hash128PerfectHashed>(keys);
        // Sorted, the places must be exactly 0 to count - 1, so no two keys share one and none is
        // left empty.
        Assert.Equal(Enumerable.Range(0, count), keys.Select(key => PerfectHash.QueryPerfectHashTable(table, key)).Order());
    }

    [Fact]
    public void Blobs_stay_a_while_and_tell_when_they_are_gone()
    {
        // Both lambdas capture these variables, so assigning now moves the clock of the assets.
        var (now, freed) = (0.0, 0);
        using var rigs = new BlobAssets<RigDefinitionBlob>(_ => freed++, () => now);
        var name = FixedStringExtensions.CalculateHash128("rig");
        var pointer = rigs.RegisterAsset(name, Rig());
        // The refused blob still belongs to the test, which disposes it here.
        using (var other = Rig())
            Assert.Throws<InvalidOperationException>(() => rigs.RegisterAsset(name, other));
        Assert.True(rigs.ReleaseAsset(name));
        // Five seconds after the release the blob is still there and can be retained again.
        now = 5;
        rigs.DisposeUnusedAssets();
        Assert.True(rigs.RetainAsset(name) && rigs.ReleaseAsset(name) && pointer.IsAlive);
        // One release too many takes it from nobody.
        Assert.NotEmpty(Data.Tests.LoggedErrors.During(() => rigs.ReleaseAsset(name)));
        // Had the surplus release pushed the count below zero, this would only bring it back to
        // zero and the blob would go at 20.
        Assert.True(rigs.RetainAsset(name));
        now = 20;
        rigs.DisposeUnusedAssets();
        Assert.True(pointer.IsAlive);
        rigs.ReleaseAsset(name);
        // 5.1 seconds after the last release the blob is freed, once. The old pointer still counts
        // as created but no longer as alive.
        now = 25.1;
        rigs.DisposeUnusedAssets();
        Assert.Equal((0, 1, false, true), (rigs.Count, freed, pointer.IsAlive, pointer.IsCreated));
        // A new blob under the same name does not bring the old pointer back to life.
        Assert.True(rigs.RegisterAsset(name, Rig()).IsAlive && !pointer.IsAlive);
    }

    /// <summary>
    /// Makes the six-bone rig. parentOf may replace the parent index of a bone; the child lists
    /// still follow the parents table.
    /// </summary>
    internal static BlobRef<RigDefinitionBlob> Rig(Func<int, int, int>? parentOf = null)
    {
        using var builder = new BlobBuilder();
        ref var rig = ref builder.Root<RigDefinitionBlob>();
        rig.hash = FixedStringExtensions.CalculateHash128("rig");
        // The root stays first and the others are sorted by hash, so order[i] tells which name
        // stands at place i.
        int[] order = [0, .. Enumerable.Range(1, names.Length - 1).OrderBy(i => FixedStringExtensions.CalculateHash128(names[i]))];
        var bones = builder.Allocate(ref rig.bones, names.Length);
        for (var i = 0; i < order.Length; i++)
        {
            // Translates the parent from names to the rig: for Head it is 2, the Spine, and
            // IndexOf finds the place where 2 ended up.
            var parent = parents[order[i]] < 0 ? -1 : Array.IndexOf(order, parents[order[i]]);
            // Each bone stands one unit above its parent without any turn; the places expected in
            // other tests rest on this.
            bones[i] = new() { hash = FixedStringExtensions.CalculateHash128(names[order[i]]), parentBoneIndex = parentOf?.Invoke(i, parent) ?? parent, refPose = new(Vector3.Up, Quaternion.Identity, Vector3.One), humanBodyPart = -1 };
        }
        for (var i = 0; i < order.Length; i++)
        {
            // Collects places in the rig, not indexes of names. The Spine gets three children, and
            // a hand gets an empty list.
            int[] children = [.. Enumerable.Range(0, order.Length).Where(other => parents[order[other]] == order[i])];
            children.CopyTo(builder.Allocate(ref bones[i].childIndex, children.Length));
        }
        return builder.Build<RigDefinitionBlob>();
    }

    static byte[] File()
    {
        using var rig = Rig();
        return BlobFile.Write(rig, Version);
    }

    static BlobRef<RigDefinitionBlob> Read(byte[] file) => BlobFile.TryRead<RigDefinitionBlob>(file, Version, out var rig) ? rig : throw new InvalidDataException();
}
