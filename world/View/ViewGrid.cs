using DAraz;

namespace Orvex.ZGame;

/// <summary>Cuts the map of a scene into cells and knows which of them lie around a centre.</summary>
public sealed class ViewGrid
{
    /// <summary>Entities that are in view wherever they are.</summary>
    public const int GlobalCell = int.MaxValue;

    /// <summary>Entities whose distance alone decides.</summary>
    public const int FarCullCell = int.MaxValue - 1;

    readonly float cellSize, halfCellSize;
    readonly Vector2 offset;
    readonly int xCount, centre;
    readonly ZViewCell[] cells;
    readonly ZViewCell global = new(GlobalCell), farCull = new(FarCullCell) { IsInView = true };
    readonly List<ZViewCell> inView;
    int pass;

    /// <param name="offset">The middle of the map, which is the middle of a cell.</param>
    /// <param name="mapSize">How far the map reaches from there.</param>
    public ViewGrid(float cellSize, Vector2 offset, Vector2 mapSize)
    {
        (this.cellSize, this.offset) = (cellSize, offset);
        halfCellSize = cellSize / 2;
        var (x, z) = (StepsTo(mapSize.X), StepsTo(mapSize.Y));
        xCount = 2 * x + 1;
        centre = x + z * xCount;
        cells = new ZViewCell[xCount * (2 * z + 1)];
        for (var i = 0; i < cells.Length; i++)
            cells[i] = new(i);
        inView = [farCull];
    }

    /// <summary>Those around the centre, and from the first centre on the two without a place.</summary>
    public IReadOnlyList<ZViewCell> InView => inView;

    /// <summary>The cell that was last in the centre, or -1.</summary>
    public int Centre { get; private set; } = -1;

    public bool Has(int idx) => (uint)idx < (uint)cells.Length || idx >= FarCullCell;

    /// <summary>Null, and an error in the log, for a number outside the map.</summary>
    public ZViewCell? this[int idx]
    {
        get
        {
            if ((uint)idx < (uint)cells.Length)
                return cells[idx];
            if (idx >= FarCullCell)
                return idx == GlobalCell ? global : farCull;
            ZDebug.LogError("[checkCellIdxInvalid]非法的格子下标:{0}, 最大格子下标:{1}", idx, cells.Length - 1);
            return null;
        }
    }

    public int IndexAt(Vector3 position) => centre + Steps(position.X - offset.X) + Steps(position.Z - offset.Y) * xCount;

    /// <summary>Makes another cell the centre. Cells near both stay in view and hear nothing.</summary>
    public void MoveTo(int idx, Action<ZViewCell> enter, Action<ZViewCell> exit)
    {
        Centre = idx;
        pass++;
        farCull.Pass = pass;
        for (var x = -1; x <= 1; x++)
            for (var z = -1; z <= 1; z++)
                if (idx + x + z * xCount is var near && (uint)near < (uint)cells.Length)
                    Keep(cells[near], enter);
        Keep(global, enter);
        for (var i = inView.Count - 1; i >= 0; i--)
        {
            var cell = inView[i];
            if (cell.Pass == pass)
                continue;
            cell.IsInView = false;
            inView.RemoveAt(i);
            exit(cell);
        }
    }

    public override string ToString() => $"最大格子下标:{cells.Length - 1}, cellSize={cellSize}, mapOffset={offset}, centerIdx={centre}, xCount={xCount}, zCount={cells.Length / xCount}";

    void Keep(ZViewCell cell, Action<ZViewCell> enter)
    {
        cell.Pass = pass;
        if (cell.IsInView)
            return;
        cell.IsInView = true;
        inView.Add(cell);
        enter(cell);
    }

    int Steps(float distance) => distance < 0 ? -StepsTo(-distance) : StepsTo(distance);

    int StepsTo(float distance) => distance <= halfCellSize ? 0 : (int)MathF.Ceiling((distance - halfCellSize) / cellSize);
}
