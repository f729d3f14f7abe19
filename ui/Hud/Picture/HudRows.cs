using VeltEngine;

namespace Orvex.Hud;

/// <summary>The screen in rows, each with what covers a part of it. So a crowd needn't be compared each with each.</summary>
sealed class HudRows
{
    const int Rows = 24;

    readonly List<Rect>[] rows = [.. Enumerable.Range(0, Rows).Select(_ => new List<Rect>(32))];
    float height;

    public void Clear(float screenHeight)
    {
        height = screenHeight / Rows;
        foreach (var row in rows)
            row.Clear();
    }

    public void Add(in Rect area)
    {
        for (var row = RowOf(area.Y); row <= RowOf(area.Y + area.Height); row++)
            rows[row].Add(area);
    }

    /// <summary>Of what is covered twice, both count.</summary>
    public float CoveredShare(in Rect area)
    {
        float covered = 0, right = area.X + area.Width, top = area.Y + area.Height;
        int first = RowOf(area.Y), last = RowOf(top);
        for (var row = first; row <= last; row++)
        {
            // The outer rows reach beyond the screen.
            float low = row == first ? area.Y : row * height, high = row == last ? top : (row + 1) * height;
            foreach (ref readonly var other in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(rows[row]))
            {
                var w = MathF.Min(right, other.X + other.Width) - MathF.Max(area.X, other.X);
                var h = MathF.Min(high, other.Y + other.Height) - MathF.Max(low, other.Y);
                if (w > 0 && h > 0)
                    covered += w * h;
            }
        }
        return covered / (area.Width * area.Height);
    }

    /// <returns>how much higher it is free, in its own heights; beyond <paramref name="most"/> nobody has looked</returns>
    public float RoomAbove(in Rect area, float most)
    {
        var y = area.Y;
        while (y - area.Y <= most * area.Height && FirstAt(area with { Y = y }) is { } other)
            y = other.Y + other.Height;
        return (y - area.Y) / area.Height;
    }

    Rect? FirstAt(in Rect area)
    {
        float right = area.X + area.Width, top = area.Y + area.Height;
        for (var row = RowOf(area.Y); row <= RowOf(top); row++)
            foreach (ref readonly var other in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(rows[row]))
                if (other.X < right && other.X + other.Width > area.X && other.Y < top && other.Y + other.Height > area.Y)
                    return other;
        return null;
    }

    int RowOf(float y) => Math.Clamp((int)(y / height), 0, Rows - 1);
}
