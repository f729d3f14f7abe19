/*
 * Checks the sampling of guide maps, their way through a file and the lookup of zones in voxels.
 * Map builds a small net of key points from the pool, Simulate turns it into sample points and
 * Describe writes those as text to compare. MapInFile sends a clone through the serializer and
 * back, so that the result of both maps can be held side by side. The zone test stands alone with
 * data of its own.
 */
using DAraz.Pool;
using Orvex;
using Orvex.ZGame;
using Orvex.ZoneVoxel;
using ZMemory;

namespace World.Tests.Movement;

public sealed class GuideMapTests
{
    /// <summary>Keys 1 and 2 lie 9 m apart, 3 stands on 2, and 7 belongs to nobody.</summary>
    static ZGuideMapItem Map()
    {
        var map = ZObjectPool<ZGuideMapItem>.Shared.Rent();
        (map.FullName, map.OriginalPos) = ("crossing", new(5, 0, 5));
        foreach (var (id, x) in new[] { (1, 0), (2, 9), (3, 9), (7, 50) })
        {
            var key = ZObjectPool<ZGuideMapKeyPoint>.Shared.Rent();
            (key.Id, key.Position) = (id, new(x, 0, 0));
            map.Points.Add(key);
        }
        Connect(1, 2);
        Connect(2, 3);
        return map;

        void Connect(int a, int b)
        {
            var (from, to) = (map.GetKeyPointById(a)!, map.GetKeyPointById(b)!);
            from.AddConnection(to);
            to.AddConnection(from);
            // The connection is added a second time on purpose: the expected samples still name
            // each neighbour once.
            from.AddConnection(to);
        }
    }

    static string Describe(ZGuideMapItem map) =>
        string.Join(", ", map.SimulatePoints.Select(sample => $"{sample.Id}@{sample.Position.X:0.0}:{string.Join('+', sample.ConnectedIdList.Order())}"));

    [Fact]
    public void Ways_are_sampled_evenly_from_key_to_key()
    {
        var map = Map();
        map.SampleFrequency = 2;
        map.Simulate();
        const string samples = "1@0.0:8, 8@";
        Assert.StartsWith(samples, Describe(map));
        // New ids go on after the highest key, 7. The 9 m from 1 to 2 get the four samples 8 to
        // 11, keys 2 and 3 share a place and get none between them, and 7 is left out as it has no
        // connection.
        Assert.Equal(["1:8", "2:3+11", "3:2", "8:1+9", "9:8+10", "10:9+11", "11:2+10"],
            map.SimulatePoints.OrderBy(sample => sample.Id).Select(sample => $"{sample.Id}:{string.Join('+', sample.ConnectedIdList.Order())}"));

        // MapInFile recycles the map it is given, so it gets a clone and the first map stays
        // usable below.
        using var copy = new MapInFile(map.Clone());
        copy.Map.SampleFrequency = 2;
        copy.Map.Simulate();
        Assert.Equal(Describe(map), Describe(copy.Map));

        map.PathType = PathType.Linear;
        map.Simulate();
        // A second Simulate replaces the earlier samples. A linear path keeps just the keys, this
        // time with the lonely 7.
        Assert.Equal("1@0.0:2, 2@9.0:1+3, 3@9.0:2, 7@50.0:", Describe(map));
        map.Recycle();
    }

    /// <summary>A map that was written and read again.</summary>
    sealed class MapInFile : IDisposable
    {
        readonly string folder = Directory.CreateTempSubdirectory().FullName;

        public MapInFile(ZGuideMapItem map)
        {
            ClientPathWayJSONSerialize.GuideMapSerialize(map, folder);
            map.Recycle();
            Map = ZObjectPool<ZGuideMapItem>.Shared.Rent();
            var reader = new SpanReader(File.ReadAllBytes(Path.Combine(folder, "crossing.bytes")));
            ClientPathWayJSONSerialize.ReadGuideMap(ref reader, Map);
            // The reader must end exactly at the end of the file, or writer and reader disagree
            // about the layout.
            Assert.Equal(reader.Length, reader.Position);
        }

        public ZGuideMapItem Map { get; }

        public void Dispose()
        {
            Map.Recycle();
            Directory.Delete(folder, true);
        }
    }

    [Theory]
    [InlineData(3.9f, 1, 3.9f, 5)]
    [InlineData(-3.9f, 1, 3.9f, 5)]     // the cubes at the origin are twice as wide
    [InlineData(3.9f, 9, 3.9f, 0)]
    [InlineData(3.9f, 13, 3.9f, -1)]
    [InlineData(8, 1, 3.9f, -1)]
    public void Zones_lie_one_above_the_other(float x, float y, float z, int zone)
    {
        var data = new ZoneVoxelData();
        data.AllZoneData[0].AllVoxelData[0] = new() { [0] = new() { [0] = 5, [2] = 0 } };
        var isFound = data.OverLap(new(x, y, z), out var layer, out var found, 0);
        // Zone 0 is a real zone, so -1 in the data stands for nothing found; the zone given out is
        // then 0. The layer is 1 either way.
        Assert.Equal((zone >= 0, 1, Math.Max(zone, 0)), (isFound, layer, (int)found));
    }
}
