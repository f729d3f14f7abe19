using Orvex.ZGame;
using VeltEngine;

namespace Orvex.Hud;

// Where numbers appear, and into which pieces one is split.
partial class HudNumberRender
{
    const int Tries = 60;

    /// <summary>Seconds from now when numbers are compared: they all move.</summary>
    static readonly float[] moments = [0.05f, 0.2f, 0.4f, 0.6f];

    /// <summary>By how much each further place may lie farther away.</summary>
    const float Wider = 0.06f;

    const float Uneven = 0.1f, StackStep = 0.4f, Mean = 0.5f, Deviation = 0.2f;

    /// <summary>What the new number covers at each moment, and what all others do.</summary>
    readonly List<Rect> own = [], taken = [];

    /// <summary>Pieces differ a little; the last one is what remains.</summary>
    internal static long PieceOf(long left, int pieces)
    {
        if (pieces <= 1)
            return left;
        var share = left / pieces;
        var range = (int)Math.Clamp(Math.Round(Math.Abs(share) * (double)Uneven), 0, int.MaxValue);
        return share + (range > 0 ? Random.Shared.Next(-range, range) : 0);
    }

    static int FramesUntilNext(HudNumberAddParam param) => param.DamageType switch
    {
        EDamageHudType.EOneSideInterval => param.MiniFrame,
        EDamageHudType.ENormalInterval when param.MiniFrame > 0 && param.MaxFrame > 0 => Random.Shared.Next(param.MiniFrame, Math.Max(param.MaxFrame, param.MiniFrame + 1)),
        _ => 0,
    };

    /// <summary>Of some places near the hit the one where it hides others least, and is hidden by them least.</summary>
    void Place(HudNumberEntry entry, int piece, EDamageHudType type, HudNumberAttrs attrs)
    {
        if (HudMgr.Instance.View is not { } view)
            return;
        var right = HudMgr.Instance.GetHudMainCamera()!.Transform.Right;
        if (type == EDamageHudType.EOneSideInterval)
        {
            entry.MoveBy(right * (attrs.OffsetRange.X * 0.5f) + Vector3.Up * (attrs.OffsetRange.Y * 0.5f - StackStep * piece));
            return;
        }
        foreach (var moment in moments)
        {
            own.Add(entry.AreaAt(view, moment));
            foreach (var other in Entries)
                taken.Add(other.AreaAt(view, moment));
        }
        var from = view.PointOf(entry.WorldPos);
        var (best, least) = (default(Vector3), float.MaxValue);
        var range = type == EDamageHudType.ENormalInterval ? attrs.MultiSegmentOffsetRange : attrs.OffsetRange;
        for (var i = 0; i < Tries && least > 0; i++)
        {
            var aside = ScatteredIn(range * (1 + Wider * i));
            var way = right * aside.X + Vector3.Up * aside.Y;
            if (HiddenAt(view.PointOf(entry.WorldPos + way) - from) is var hidden && hidden < least)
                (best, least) = (way, hidden);
        }
        own.Clear();
        taken.Clear();
        entry.MoveBy(best);
    }

    /// <returns>the greatest share that one would hide of another, from 0 to 1</returns>
    float HiddenAt(Vector2 moved)
    {
        var (hidden, others) = (0f, taken.Count / moments.Length);
        for (var i = 0; i < taken.Count; i++)
        {
            var area = own[i / others];
            hidden = MathF.Max(hidden, taken[i].SharedWith(new Rect(area.X + moved.X, area.Y + moved.Y, area.Width, area.Height)));
        }
        return hidden;
    }

    /// <summary>More often near the middle than at the rim.</summary>
    static Vector2 ScatteredIn(Vector2 range) => new(range.X * Scatter(), range.Y * Scatter());

    static float Scatter()
    {
        float share;
        do
            share = Mean + Deviation * MathF.Sqrt(-2 * MathF.Log(1 - Random.Shared.NextSingle())) * MathF.Cos(2 * MathF.PI * Random.Shared.NextSingle());
        while (share is < 0 or > 1);
        return 2 * share - 1;
    }
}
