namespace Halvor.Rendering;

/// <summary>
/// Shadows for one direction of the light, in squares that lie side by side across it. Each square keeps its picture until the
/// camera has gone so far that another one needs the place.
/// </summary>
sealed class ShadowFrustum(int firstSlice)
{
    /// <summary>Squares along a side of what is kept.</summary>
    public const int Side = 8, Count = Side * Side;

    const float FadeSeconds = 0.5f;
    /// <summary>Metres along the light that the squares hold, and how far the camera may leave their middle.</summary>
    const float Depth = 2000, MostShift = 600;

    readonly Vector2Int[] owners = new Vector2Int[Count];
    readonly bool[] isDrawn = new bool[Count], isWanted = new bool[Count];
    readonly float[] weights = new float[Count];
    Quaternion turn, toLight;
    Vector2Int corner;
    Vector3 eye;
    float middle, tileSize;

    public bool IsValid { get; private set; }
    public Vector3 Direction => turn * Vector3.Forward;

    /// <summary>How much of each square's shadow counts: newly drawn ones come in slowly.</summary>
    public ReadOnlySpan<float> Weights => weights;

    /// <summary>Nothing waits, and all has come in.</summary>
    public bool IsFinished => IsValid && Array.TrueForAll(weights, weight => weight >= 1);

    /// <summary>The camera's place, in squares.</summary>
    public Vector2 Center => new(eye.X / tileSize, eye.Y / tileSize);

    public void Set(Quaternion light, float tile)
    {
        (turn, toLight, tileSize, IsValid) = (light, Quaternion.Inverse(light), tile, true);
        middle = float.NaN;
        Array.Clear(isDrawn);
        Array.Clear(weights);
    }

    public void Reset()
    {
        IsValid = false;
        Array.Clear(weights);
    }

    /// <summary>Finds out which squares lie round the camera, and lets drawn ones come in.</summary>
    public void Follow(Vector3 camera, float deltaTime)
    {
        eye = toLight * camera;
        if (!(MathF.Abs(eye.Z - middle) < MostShift))
        {
            middle = eye.Z;
            Array.Clear(isDrawn);
        }
        corner = new((int)MathF.Round(eye.X / tileSize) - Side / 2, (int)MathF.Round(eye.Y / tileSize) - Side / 2);
        for (var y = corner.Y; y < corner.Y + Side; y++)
            for (var x = corner.X; x < corner.X + Side; x++)
            {
                var slot = SlotOf(x, y);
                if (owners[slot] != new Vector2Int(x, y))
                    (owners[slot], isDrawn[slot], weights[slot]) = (new(x, y), false, 0);
                if (isDrawn[slot])
                    weights[slot] = MathF.Min(weights[slot] + deltaTime / FadeSeconds, 1);
            }
    }

    /// <summary>The nearest square that has no picture yet, or else one whose things have changed; -1 for none.</summary>
    public int Next(bool changed)
    {
        var (best, nearest) = (-1, float.MaxValue);
        for (var slot = 0; slot < Count; slot++)
            if ((changed ? isWanted[slot] && isDrawn[slot] : !isDrawn[slot])
                && (new Vector2(owners[slot].X + 0.5f, owners[slot].Y + 0.5f) - Center).SquaredLength is var away && away < nearest)
                (best, nearest) = (slot, away);
        return best;
    }

    /// <summary>The light's view of a square, a little wider than the square itself.</summary>
    public (Matrix4x4 View, Matrix4x4 Projection) Look(int slot, float border)
    {
        var half = tileSize * 0.5f * (1 + border);
        var from = turn * new Vector3((owners[slot].X + 0.5f) * tileSize, (owners[slot].Y + 0.5f) * tileSize, middle - Depth / 2);
        return (Matrix4x4.Scale(new Vector3(1, 1, -1)) * Matrix4x4.Trs(from, turn, Vector3.One).Inverse, Matrix4x4.Ortho(-half, half, -half, half, 0, Depth));
    }

    public int SliceOf(int slot) => firstSlice + slot;

    public void Drawn(int slot) => (isDrawn[slot], isWanted[slot]) = (true, false);

    /// <summary>From the world to squares, and to the depth that is kept in them.</summary>
    public Matrix4x4 ToTiles => Matrix4x4.Trs(new Vector3(0, 0, 0.5f - middle / Depth), Quaternion.Identity, new Vector3(1 / tileSize, 1 / tileSize, 1 / Depth)) * Matrix4x4.Trs(default, toLight, Vector3.One);

    /// <summary>Things in a box have come or gone: the squares under it are drawn again, wherever it lies along the light.</summary>
    public void Update(Bounds box)
    {
        if (!IsValid)
            return;
        var own = box.In(Matrix4x4.Trs(default, toLight, Vector3.One));
        for (var slot = 0; slot < Count; slot++)
            isWanted[slot] |= owners[slot].X * tileSize < own.Max.X && (owners[slot].X + 1) * tileSize > own.Min.X && owners[slot].Y * tileSize < own.Max.Y && (owners[slot].Y + 1) * tileSize > own.Min.Y;
    }

    static int SlotOf(int x, int y) => (x & Side - 1) + (y & Side - 1) * Side;
}
