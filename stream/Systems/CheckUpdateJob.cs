/*
 * Picks a level of detail for each object of a chunk and flags those whose level changed.
 * CheckUpdateSystem schedules it with the viewing position and biases. Distances stay squared
 * throughout, so size and biases are squared too, and level -1 means that nothing is shown.
 */
using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

struct CheckUpdateJob : IChunkJob
{
    public Vector3 CameraPos;
    public float LodBiasSqr, ProtectedLodBiasSqr;
    public bool LowQuality;

    /// <summary>Squared, for an object of size 1.</summary>
    public NativeList<float> RelativeHeightDistance;

    public readonly void Execute(in Chunk chunk, int chunkIndex)
    {
        var spheres = chunk.Column<SphereBoundsComponent>();
        var settings = chunk.Column<LodConfigComponent>();
        var levels = chunk.Column<LodLevelComponent>();
        for (var i = 0; i < levels.Length; i++)
        {
            var level = LevelOf((spheres[i].Center - CameraPos).SquaredLength, settings[i]);
            if (level == levels[i].Level)
                continue;
            var old = levels[i].Level;
            levels[i].Level = level;
            chunk.SetEnabled<LodLevelDirtyComponent>(i, true);
            // True only when the object appears or vanishes: -1 to 2 enables the component, 0 to
            // -1 disables it, 2 to 0 leaves it.
            if (old < 0 != level < 0)
                chunk.SetEnabled<PersistentComponent>(i, level >= 0);
        }
    }

    readonly sbyte LevelOf(float distance, in LodConfigComponent lod)
    {
        if (lod.Count == 0)
            return -1;
        var ends = RelativeHeightDistance.AsSpan().Slice(lod.Offset, lod.Count);
        var size = lod.LodSize * lod.LodSize;
        // Most things are farther than their last level reaches, which has a bias of its own.
        if (distance >= size * ends[^1] * Math.Max(LodBiasSqr, ProtectedLodBiasSqr))
            return -1;
        // With LodSize 2, bias 1 and ends 100 and 400, the limits are 400 and 1600, so 900 gives
        // level 1.
        for (var level = LowQuality ? lod.LowQualityOffset : 0; level < ends.Length; level++)
            if (distance < LodBiasSqr * size * ends[level])
                return (sbyte)level;
        // With a protected bias of 2, that last level holds up to 3200.
        return distance < size * (ends[^1] * ProtectedLodBiasSqr) ? (sbyte)(ends.Length - 1) : (sbyte)-1;
    }
}
