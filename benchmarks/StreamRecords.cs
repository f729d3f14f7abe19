/*
 * Models a streamed scene as plain MemoryPack records in flat arrays that point into each other by
 * index and count. Of fills them from a set of things: identity, place, scale and level ends are
 * real, the remaining fields are constants, running numbers or left at zero. Serializing an
 * instance then writes those zeros too.
 */
using MemoryPack;
using StreamedFiles;

namespace Benchmarks;

/// <summary>What a streamed scene's file holds, as a program would write it without thinking of its size.</summary>
[MemoryPackable]
sealed partial class StreamRecords
{
    [MemoryPackable]
    public sealed partial class Template { public uint Uuid; public float X, Y, Z, W, H, D; public int FirstLevel, FirstEnd; public ushort Levels; public float Size; public byte Bits; }

    [MemoryPackable]
    public sealed partial class Level { public int First; public ushort Count; }

    [MemoryPackable]
    public sealed partial class Drawn { public int Transform, Renderer; }

    [MemoryPackable]
    public sealed partial class Transform { public float X, Y, Z, ScaleX, ScaleY, ScaleZ, TurnX, TurnY, TurnZ; }

    [MemoryPackable]
    public sealed partial class Look { public ushort Mesh, Materials, Settings; public int FirstMaterial; public short Rotation; }

    public Template[] Templates = [];
    public float[] Ends = [];
    public Level[] Levels = [];
    public Drawn[] Renderers = [];
    public Transform[] Transforms = [];
    public Look[] Looks = [];
    public int[] Materials = [];
    public string[] Assets = [];

    /// <summary>
    /// Counts on three level ends per thing. The thing at index 2 gets FirstLevel 6 and so covers
    /// levels 6, 7 and 8, whose renderers give 6 / 3 = 2 as their transform.
    /// </summary>
    public static StreamRecords Of(StreamFile.Thing[] things)
    {
        // Sizes Levels, Renderers, Looks and Materials alike, so that one index means the same
        // level in each of them.
        var levels = things.Sum(thing => thing.LevelEnds.Length);
        return new()
        {
            Templates = [.. things.Select((thing, i) => new Template { Uuid = thing.Uuid, X = thing.Position.X, Z = thing.Position.Z, Levels = 3, FirstLevel = i * 3, Size = thing.Scale })],
            Ends = [.. things.SelectMany(thing => thing.LevelEnds)],
            Levels = [.. Enumerable.Range(0, levels).Select(i => new Level { First = i, Count = 1 })],
            Renderers = [.. Enumerable.Range(0, levels).Select(i => new Drawn { Transform = i / 3, Renderer = i })],
            Transforms = [.. things.Select(thing => new Transform { X = thing.Position.X, Z = thing.Position.Z, ScaleX = thing.Scale })],
            Looks = [.. Enumerable.Range(0, levels).Select(i => new Look { Mesh = 1, Materials = 1, FirstMaterial = i })],
            Materials = new int[levels],
            Assets = ["near", "middle", "far", "paint"],
        };
    }
}
