using Orvex.ZGame;
using VeltEngine;

namespace Orvex.Hud;

// Where numbers appear, and into which pieces one is split.
partial class HudNumberRender
{
    const int Tries = 8;
    const float Uneven = 0.1f, StackStep = 0.4f, Mean = 0.5f, Deviation = 0.2f;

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

    /// <summary>Of some places near the hit the one where it hides others least.</summary>
    /// <returns>metres from the hit, as seen</returns>
    Vector2 PlaceOf(int piece, EDamageHudType type, HudNumberAttrs attrs, Vector3 hit)
    {
        if (type == EDamageHudType.EOneSideInterval)
            return new(attrs.OffsetRange.X * 0.5f, attrs.OffsetRange.Y * 0.5f - StackStep * piece);
        if (type == EDamageHudType.EAddUp)
            return default;
        var (best, least) = (default(Vector2), float.MaxValue);
        for (var i = 0; i < Tries && least > 0; i++)
        {
            var place = type == EDamageHudType.ENormalInterval ? ScatteredIn(attrs.MultiSegmentOffsetRange) : ScatteredIn(attrs.OffsetRange);
            if (HiddenAt(hit, place) is var hidden && hidden < least)
                (best, least) = (place, hidden);
        }
        return best;
    }

    /// <summary>How much others would be hidden, each from 0 to 1.</summary>
    float HiddenAt(Vector3 hit, Vector2 aside)
    {
        if (HudSetting.Instance.NumberAttrsConfig is not { OverlapCheckSize: var size } || size.X <= 0 || size.Y <= 0 || HudMgr.Instance.GetHudMainCamera() is not { } camera)
            return 0;
        var right = camera.Transform.Right;
        var place = hit + right * aside.X + Vector3.Up * aside.Y;
        var hidden = 0f;
        foreach (var entry in Entries)
        {
            var way = entry.WorldPos - place;
            float x = 1 - MathF.Abs(Vector3.Dot(way, right)) / size.X, y = 1 - MathF.Abs(way.Y) / size.Y;
            if (x > 0 && y > 0)
                hidden += x * y;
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
