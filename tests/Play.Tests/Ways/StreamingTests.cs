/*
 * Tests the streaming of colliders around a moving place, and the reading of the grid that says
 * which colliders a chunk has. The constructor describes one actor, two meshes and 21 colliders to
 * the manager and puts the test itself in as the loader of mesh bytes. Go moves the place, waits
 * for the loads and returns the reported changes. The loader is static, so Dispose has to put the
 * usual one back, and it waits for open jobs so that none reaches into the next test.
 */
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;
using ZResource;

namespace Play.Tests.Ways;

/// <summary>Colliders that follow a place over a land of 5 x 4 chunks. Each chunk has a floor of its own, the first two share one more.</summary>
[Collection(nameof(RunningGame))]
public sealed class StreamingTests : IDisposable, IBytesLoader
{
    /// <summary>
    /// Chunks are numbered row by row, so chunk 7 is row 1, column 2. Colliders 0 to 19 are the
    /// floors of the chunks with the same number, and Shared, 20, is the one after them.
    /// </summary>
    const int Columns = 5, Rows = 4, Shared = Columns * Rows;
    const float Cell = 10, Height = 500;

    /// <summary>
    /// A square from -1 to 1. Scaled by half a cell it becomes 10 x 10 and fills one chunk.
    /// </summary>
    static readonly Vector3[] Corners = [new(-1, 0, -1), new(-1, 0, 1), new(1, 0, 1), new(1, 0, -1)];

    readonly RunningGame game;
    readonly IBytesLoader usual = MeshColliderExt.BytesLoader;
    readonly ZPhysx.Easy.RigidActor body;
    readonly PxStreamingManager manager = new();
    readonly byte[] mesh = Write(w => MeshRecord.Write(w, 1, Corners, [0, 1, 2, 0, 2, 3]));
    /// <summary>
    /// Loads held back while isSlow is set; the test completes them by hand.
    /// </summary>
    readonly Queue<VeltTaskSource<bool>> waiting = [];
    bool isSlow;

    public StreamingTests(RunningGame game)
    {
        this.game = game;
        MeshColliderExt.BytesLoader = this;
        body = PhysxContext.DefaultScene!.CreateRigidActor(true, false, new(0, Height, 0), Quaternion.Identity, 0)!;
        manager.LoadStreamingInfo(Grid());
        manager.ReserveActors(1);
        manager.SetActor(0, Actor);
        manager.ReserveMeshResInfos(2);
        manager.SetMeshResInfo(0, "test/floor.pmesh");
        manager.SetMeshResInfo(1, "test/shared.pmesh");
        manager.ReserveColliders(Shared + 1);
        // Dividing by Shared picks the mesh: 0 for the floors 0 to 19 and 1 for collider 20, which
        // lies across the border of chunks 0 and 1.
        for (var i = 0; i <= Shared; i++)
            manager.SetColliderInfo(i, 0, new(Cell / 2, 1, Cell / 2), new(i == Shared ? new(Cell, 5, 5) : Middle(i), Quaternion.Identity), 1, i / Shared, false);
    }

    ZPhysx.NonAlloc.RigidActor Actor => body.GetValueActor();

    public void Dispose()
    {
        manager.Dispose();
        MeshColliderExt.BytesLoader = usual;
        body.Destroy();
        game.Until(() => MeshColliderExt.UnCompletedJobCount == 0);
    }

    [Fact]
    public void Who_walks_over_the_land_finds_each_collider_around_him_once()
    {
        for (var row = 0; row < Rows; row++)
            for (var column = 0; column < Columns; column++)
            {
                // Back and forth.
                var chunk = row * Columns + (row % 2 == 0 ? column : Columns - 1 - column);
                Go(Middle(chunk));
                // Counts the chunk and its neighbours, corners included: 4 in a corner of the
                // land, 9 inside. The shared collider adds one wherever chunk 0 or 1 is in reach,
                // even if both are. At chunk 0 that makes 4 + 1 = 5.
                var near = Enumerable.Range(0, Shared).Count(other => Math.Abs(other / Columns - chunk / Columns) <= 1 && Math.Abs(other % Columns - chunk % Columns) <= 1);
                Assert.Equal(near + (chunk / Columns <= 1 && chunk % Columns <= 2 ? 1 : 0), Actor.ColliderCount);
                Assert.True(PhysxExt.Raycast(PhysxContext.DefaultScene, Middle(chunk) + new Vector3(2, Height + 1, 2), Vector3.Down, -1, 2, out _));
            }

        // Far outside the border is still the last chunk's.
        Span<int> changes = [7];
        Go(new(1000, 0, 1000));
        // Both places belong to chunk 19, so nothing changes and the caller's span is left as it
        // was, with its 7.
        manager.Update(new(9999, 0, 9999), ref changes);
        Assert.Equal(7, changes[0]);
    }

    [Fact]
    public void Whoever_steps_into_the_next_chunk_hears_what_comes_and_goes()
    {
        // Numbers are chunk + 1, so that chunk 0 can also be reported as leaving, with a minus.
        // The chunk stood in comes first, here 6 as 7, then its neighbours in ascending order.
        Assert.Equal([7, 1, 2, 3, 6, 8, 11, 12, 13], Go(Middle(6)));
        Assert.Equal([4, 9, 14, -1, -6, -11], Go(Middle(7)));
    }

    [Fact]
    public void Nothing_comes_of_a_mesh_that_is_no_longer_needed()
    {
        isSlow = true;
        Span<int> changes = stackalloc int[18];
        var first = manager.Update(Middle(0), ref changes);
        // A new span is needed because Update shortens the one it is given to the entries it has
        // written.
        changes = stackalloc int[18];
        var last = manager.Update(Middle(Shared - 1), ref changes);
        game.Until(() =>
        {
            // Emptied on each round, as an answered load may let another one begin.
            while (waiting.TryDequeue(out var answer))
                answer.TrySetResult(true);
            return first.Status != VeltTaskStatus.Pending && last.Status != VeltTaskStatus.Pending;
        });
        // Chunk 19 in the corner has 13, 14 and 18 beside it. Colliders of chunk 0 that were still
        // added would raise the count.
        Assert.Equal(4, Actor.ColliderCount);
    }

    public static TheoryData<string, float, float, int, int> Damaged => new()
    {
        { "one chunk too few", Cell, 40, Shared - 1, int.MaxValue },
        { "cells without a size", 0, 40, Shared, int.MaxValue },
        { "no numbers", float.NaN, 40, Shared, int.MaxValue },
        { "an end without end", Cell, float.PositiveInfinity, Shared, int.MaxValue },
        { "more chunks than bytes", 0.001f, 40, 40_001 * 30_001, int.MaxValue },
        { "cut off", Cell, 40, Shared, 50 },
    };

    [Theory]
    [MemberData(nameof(Damaged))]
    public void Damaged_grids_are_refused(string what, float cell, float end, int count, int length)
    {
        // The whole grid takes 108 bytes, so the length 50 cuts it off among the chunk records.
        // With cells of 0.001 the count does match 40,001 x 30,001 chunks, but records for just 20
        // follow.
        var bytes = Write(w => WriteGrid(w, cell, end, count));
        var info = new PxStreamingInfo();
        Assert.True(Record.Exception(() => info.Load(new(new MemoryStream(bytes[..Math.Min(bytes.Length, length)])))) is InvalidDataException or EndOfStreamException, what);
        Assert.Equal(0, info.ChunkCount);
    }

    async VeltTask<LoadedText?> IBytesLoader.LoadBytes(ZResAddress address, uint cancelToken)
    {
        if (isSlow)
        {
            var source = new VeltTaskSource<bool>();
            waiting.Enqueue(source);
            await source.Task;
        }
        return new(mesh);
    }

    void IBytesLoader.ReleaseBytes(ref LoadedText? asset) => asset = null;

    int[] Go(Vector3 place)
    {
        // Eighteen suffices for a jump: nine chunks may come and nine may go. The copy is cut to
        // the length that Update leaves.
        Span<int> changes = stackalloc int[18];
        var coming = manager.Update(place, ref changes);
        var result = changes.ToArray();
        game.Until(() => coming.Status != VeltTaskStatus.Pending);
        Assert.Equal(VeltTaskStatus.Succeeded, coming.Status);
        return result;
    }

    static Vector3 Middle(int chunk) => new((chunk % Columns + 0.5f) * Cell, 0, (chunk / Columns + 0.5f) * Cell);

    static BinaryReader Grid() => new(new MemoryStream(Write(w => WriteGrid(w, Cell, (Columns - 1) * Cell, Shared))));

    /// <summary>
    /// Writes the cell size, the start, the corner of the last chunk and the count, then for each
    /// chunk its number of colliders and their indices. The end is 40 for five columns, since it is
    /// where the last one begins.
    /// </summary>
    static void WriteGrid(BinaryWriter w, float cell, float end, int count)
    {
        foreach (var value in (float[])[cell, 0, 0, end, (Rows - 1) * Cell])
            w.Write(value);
        w.Write(count);
        for (ushort i = 0; i < Shared; i++)
        {
            ushort[] colliders = i < 2 ? [i, Shared] : [i];
            w.Write((ushort)colliders.Length);
            foreach (var collider in colliders)
                w.Write(collider);
        }
    }

    static byte[] Write(Action<BinaryWriter> write)
    {
        var stream = new MemoryStream();
        write(new(stream));
        return stream.ToArray();
    }
}
