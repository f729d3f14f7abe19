/*
 * Decides when a load position has moved far enough for a new pass, and which tiles at which level
 * that pass wants. isChanged compares the position with boxes that updateCenterBox stored earlier,
 * and UpdateAndCheckLoadInfo renews them. collectLoadCells then lists cells and levels side by
 * side in cellIndex and cellLods, and collectAllTerrainId turns these into tile ids in
 * nextTerrainIndex. The lists belong to the load position and are refilled by each pass.
 */
using DAraz;
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

// Which cells of the grid are wanted, and at which level.
partial class TerrainsMgr
{
    /// <summary>
    /// Compared with a squared distance, so it stands for a move of about 0.03.
    /// </summary>
    const float Standing = 0.001f;

    /// <summary>The four sides of a ring: where each begins, and where it leads.</summary>
    static readonly (int X, int Z, int StepX, int StepZ)[] Sides = [(-1, 0, 0, 1), (0, 1, 1, 0), (1, 0, 0, -1), (0, -1, -1, 0)];

    /// <summary>Who is above or below the grid belongs to the cells under or over them.</summary>
    public bool GetSubPos3DByWorldPos(Vector3 pos, out Vector3Int cell)
    {
        // False does not always leave -1 here. On the far edge of four cells of 64, position 256
        // passes the bounds test and gives column 4, which checkPosValid refuses.
        cell = new(-1, -1, -1);
        if (TerrainInfoData is not { } info)
            return false;
        Vector3 min = info.totalBounds.Min, max = info.totalBounds.Max, size = info.terrainCellSize;
        if (pos.X < min.X || pos.X > max.X || pos.Z < min.Z || pos.Z > max.Z)
            return false;
        var y = Math.Clamp((int)MathF.Floor((pos.Y - min.Y) / size.Y), 0, Math.Max(info.terrainSize.Y - 1, 0));
        cell = new((int)MathF.Floor((pos.X - min.X) / size.X), y, (int)MathF.Floor((pos.Z - min.Z) / size.Z));
        return checkPosValid(cell);
    }

    public Vector3 GetWorldPosBySubPos(Vector3Int cell)
    {
        var info = TerrainInfoData!;
        return info.totalBounds.Min + new Vector3(info.terrainCellSize.X * cell.X, info.terrainCellSize.Y * cell.Y, info.terrainCellSize.Z * cell.Z);
    }

    bool checkPosValid(Vector3Int cell)
    {
        var size = TerrainInfoData!.terrainSize;
        // As unsigned numbers, negatives become very large, so one comparison for each axis tests
        // both ends.
        return (uint)cell.X < (uint)size.X && (uint)cell.Y < (uint)size.Y && (uint)cell.Z < (uint)size.Z;
    }

    bool isChanged(ZTerrainLoadPos p, Vector3 pos)
    {
        // Ground loaded as a whole does not depend on the position, so moving about never starts a
        // pass.
        if (TerrainInfoData!.isDimensionLoad)
            return !p.isDimensionLoaded && p.isDimDataChanged;
        // One pass at a time for each position; a move made meanwhile is noticed once the pass has
        // ended, because the boxes are still the old ones.
        if (p.isLoading)
            return false;
        if (p.forceLoad)
            return true;
        pos = ClampHeight(pos);
        // The last position was outside the grid and has no boxes to compare with, so any real
        // move is worth another look.
        if (!checkPosValid(p.centerIndex))
            return (pos - p.oldPos).SquaredLength > Standing;
        if (!p.centerBox.Contains(pos))
            return true;
        // Entering or leaving a neighbour's widened box also counts, even while the centre cell
        // stays the same.
        foreach (ref var box in p.checkBoxes.AsSpan())
            if (box.valid && box.bounds.Contains(pos) != box.isInside)
                return true;
        return false;
    }

    /// <summary>
    /// True means that a pass may start. Outside the grid it is false, and the tiles loaded so far
    /// stay.
    /// </summary>
    bool UpdateAndCheckLoadInfo(Vector3 pos, ZTerrainLoadPos p)
    {
        if (TerrainInfoData is not { } info)
            return false;
        if (info.isDimensionLoad)
            return !p.isDimensionLoaded;
        updateCenterBox(ClampHeight(pos), p);
        return checkPosValid(p.centerIndex);
    }

    Vector3 ClampHeight(Vector3 pos)
    {
        var bounds = TerrainInfoData!.totalBounds;
        return new(pos.X, Math.Clamp(pos.Y, bounds.Min.Y, bounds.Max.Y), pos.Z);
    }

    void updateCenterBox(Vector3 pos, ZTerrainLoadPos p)
    {
        // Stored before the return below, because isChanged measures from it when the position is
        // outside the grid.
        p.oldPos = pos;
        if (!GetSubPos3DByWorldPos(pos, out p.centerIndex))
            return;
        p.centerBox = WidenedBox(p.centerIndex);
        p.subPosIndexes.Clear();
        for (var i = 0; i < p.checkBoxes.Length; i++)
        {
            ref var box = ref p.checkBoxes[i];
            var cell = p.centerIndex + LoadTerrainDef.CheckBoxSubPosOffset[i];
            box.valid = checkPosValid(cell);
            if (!box.valid)
                continue;
            box.bounds = WidenedBox(cell);
            box.isInside = box.bounds.Contains(pos);
            if (box.isInside)
                p.subPosIndexes.Add(TerrainHelper.PosToIndex(cell, TerrainInfoData!.terrainSize));
        }
    }

    Bounds WidenedBox(Vector3Int cell)
    {
        var size = TerrainInfoData!.terrainCellSize;
        // Centre and full size. A cell of 64 becomes 64 * 1.04 + 4 = 70.56 wide, which is 3.28
        // beyond each edge, so neighbouring boxes overlap.
        return new(GetWorldPosBySubPos(cell) + size * 0.5f, size * LoadTerrainDef.CHECK_BOX_SCALE + Vector3.One * LoadTerrainDef.CHECK_BOX_EXT);
    }

    /// <summary>What carries is loaded for the whole grid, what is drawn only as far as the grade says.</summary>
    Vector3Int getLoadExtend(ZTerrainLoadPos p)
    {
        if (p.posType == PHYSICS_TYPE)
            return clampSize_;
        // A reach of 256 with cells of 100 is 2.56 and is rounded up to 3 cells, but never beyond
        // clampSize_.
        var (reach, size) = (LoadTerrainDef.LOAD_EXTENT[(int)p.terrainBlocks], TerrainInfoData!.terrainCellSize);
        return new(Cells(reach / size.X, clampSize_.X), Cells(reach / size.Y, clampSize_.Y), Cells(reach / size.Z, clampSize_.Z));

        static int Cells(float wanted, int most) => Math.Min(most, (int)MathF.Ceiling(wanted));
    }

    /// <summary>The cells round one, ring by ring.</summary>
    void collectLoadCells(Vector3Int loadSize, Vector3Int center, ZTerrainLoadPos p)
    {
        p.cellIndex.Clear();
        p.cellLods.Clear();
        Vector3Int min = Clamped(center - loadSize), max = Clamped(center + loadSize);
        Add(center.X, center.Y, center.Z, 0);
        var rings = Math.Max(loadSize.X, Math.Max(loadSize.Y, loadSize.Z));
        // The number of a ring is the steps up or down plus the distance to the side. Ring 2 thus
        // holds the cell two above, the ring of distance 1 one level up, and the ring of distance
        // 2 at the centre's height. The order matters, since a tile takes its level from the first
        // cell that names it.
        for (var ring = 1; ring <= rings; ring++)
            for (var up = -ring; up <= ring; up++)
                if (Math.Abs(up) == ring)
                    Add(center.X, center.Y + up, center.Z, ring - 1);
                else
                    AddRing(center.Y + up, ring - Math.Abs(up));
        // The rings of distance 1 just above and below would belong to ring 2, which is not
        // reached here.
        if (rings == 1)
        {
            AddRing(center.Y - 1, 1);
            AddRing(center.Y + 1, 1);
        }

        void AddRing(int y, int distance)
        {
            if (y < min.Y || y > max.Y)
                return;
            // Each side stops one short of its corner, where the next begins, so no cell comes
            // twice: distance 1 gives 8 cells, distance 2 gives 16.
            foreach (var side in Sides)
                for (var step = -distance; step < distance; step++)
                    Add(center.X + distance * side.X + step * side.StepX, y, center.Z + distance * side.Z + step * side.StepZ, distance - 1);
        }

        void Add(int x, int y, int z, int level)
        {
            if (x < min.X || x > max.X || y < min.Y || y > max.Y || z < min.Z || z > max.Z)
                return;
            var index = TerrainHelper.PosToIndex(new(x, y, z), TerrainInfoData!.terrainSize);
            p.cellIndex.Add(index);
            // With lodOffset_ 1, drawn cells at distance 1, 2 and 3 get levels 1, 2 and 2, the
            // last one clamped. Cells that carry have one level at any distance, LOAD_PHY_LOD at
            // the coarsest.
            p.cellLods.Add(p.posType == PHYSICS_TYPE ? Math.Min(lodOffset_, LOAD_PHY_LOD)
                : Math.Clamp(p.subPosIndexes.Contains(index) ? lodOffset_ : lodOffset_ + level, 0, TerrainHelper.CLAMP_MAX_TERRAIN_LOD));
        }
    }

    Vector3Int Clamped(Vector3Int cell) =>
        new(Math.Clamp(cell.X, 0, clampSize_.X), Math.Clamp(cell.Y, 0, clampSize_.Y), Math.Clamp(cell.Z, 0, clampSize_.Z));

    /// <summary>A tile that reaches into several cells has the level of the nearest.</summary>
    void collectAllTerrainId(ZTerrainLoadPos p)
    {
        var info = TerrainInfoData!;
        p.nextTerrainIndex.Clear();
        // TryAdd keeps the level of the first cell that names a tile, so this must follow the
        // order of collectLoadCells.
        for (var i = 0; i < p.cellIndex.Count; i++)
            if (info.validCells.TryGetValue(p.cellIndex[i], out var cell))
                foreach (var id in cell.terrainIndex)
                    if ((uint)id < (uint)info.terrainDatas.Length)
                        p.nextTerrainIndex.TryAdd(id, p.cellLods[i]);
                    else
                        ZDebug.LogError("[TerrainsMgr] cell {0} names tile {1}, which does not exist", p.cellIndex[i], id);
    }
}
