using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Entities;

namespace Crowd.Tests;

public class BlobTests
{
    const int Version = 0;

    static readonly string[] names = ["Root", "Hips", "Spine", "Head", "L_Hand", "R_Hand"];
    static readonly int[] parents = [-1, 0, 1, 2, 2, 2];

    [Fact]
    public void A_rig_comes_back_from_its_file_and_knows_its_bones()
    {
        using var rig = Read(File());
        Assert.True(rig.Value.IsSound());
        foreach (var name in names[1..])
            Assert.Equal(FixedStringExtensions.CalculateHash128(name), rig.Value.bones[rig.Value.IndexOf(FixedStringExtensions.CalculateHash128(name))].hash);
        Assert.Equal((0, -1), (rig.Value.IndexOf(default), rig.Value.IndexOf(FixedStringExtensions.CalculateHash128("Tail"))));
    }

    [Fact]
    public void A_file_that_is_cut_off_or_damaged_anywhere_is_refused_or_harmless()
    {
        var file = File();
        for (var length = 0; length < file.Length; length++)
            Assert.False(BlobFile.TryRead<RigDefinitionBlob>(file.AsSpan(0, length), Version, out _));
        for (var at = 0; at < file.Length; at++)
        {
            var damaged = (byte[])file.Clone();
            damaged[at] ^= 0xFF;
            if (BlobFile.TryRead<RigDefinitionBlob>(damaged, Version, out var rig))
                rig.Value.IsSound();
            rig.Dispose();
        }
    }

    [Theory]
    [InlineData(2, 3, false)]   // two that hang on each other
    [InlineData(2, 2, false)]   // one that hangs on itself
    [InlineData(2, 77, false)]
    [InlineData(0, -1, true)]
    public void Bones_that_do_not_hang_on_the_body_make_no_rig(int bone, int parent, bool isSound)
    {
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
        var keys = Enumerable.Range(0, count).Select(i => FixedStringExtensions.CalculateHash128($"Bone_{i}_J")).ToArray();
        var table = PerfectHash.MakeTable(keys);
        Assert.Equal(Enumerable.Range(0, count), keys.Select(key => PerfectHash.QueryPerfectHashTable(table, key)).Order());
    }

    [Fact]
    public void Blobs_stay_a_while_and_tell_when_they_are_gone()
    {
        var (now, freed) = (0.0, 0);
        using var rigs = new BlobAssets<RigDefinitionBlob>(_ => freed++, () => now);
        var name = FixedStringExtensions.CalculateHash128("rig");
        var pointer = rigs.RegisterAsset(name, Rig());
        using (var other = Rig())
            Assert.Throws<InvalidOperationException>(() => rigs.RegisterAsset(name, other));
        Assert.True(rigs.ReleaseAsset(name));
        now = 5;
        rigs.DisposeUnusedAssets();
        Assert.True(rigs.RetainAsset(name) && rigs.ReleaseAsset(name) && pointer.IsAlive);
        // One release too many takes it from nobody.
        Assert.NotEmpty(Data.Tests.LoggedErrors.During(() => rigs.ReleaseAsset(name)));
        Assert.True(rigs.RetainAsset(name));
        now = 20;
        rigs.DisposeUnusedAssets();
        Assert.True(pointer.IsAlive);
        rigs.ReleaseAsset(name);
        now = 25.1;
        rigs.DisposeUnusedAssets();
        Assert.Equal((0, 1, false, true), (rigs.Count, freed, pointer.IsAlive, pointer.IsCreated));
        Assert.True(rigs.RegisterAsset(name, Rig()).IsAlive && !pointer.IsAlive);
    }

    internal static BlobRef<RigDefinitionBlob> Rig(Func<int, int, int>? parentOf = null)
    {
        using var builder = new BlobBuilder();
        ref var rig = ref builder.Root<RigDefinitionBlob>();
        rig.hash = FixedStringExtensions.CalculateHash128("rig");
        int[] order = [0, .. Enumerable.Range(1, names.Length - 1).OrderBy(i => FixedStringExtensions.CalculateHash128(names[i]))];
        var bones = builder.Allocate(ref rig.bones, names.Length);
        for (var i = 0; i < order.Length; i++)
        {
            var parent = parents[order[i]] < 0 ? -1 : Array.IndexOf(order, parents[order[i]]);
            bones[i] = new() { hash = FixedStringExtensions.CalculateHash128(names[order[i]]), parentBoneIndex = parentOf?.Invoke(i, parent) ?? parent, refPose = new(Vector3.Up, Quaternion.Identity, Vector3.One), humanBodyPart = -1 };
        }
        for (var i = 0; i < order.Length; i++)
        {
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
