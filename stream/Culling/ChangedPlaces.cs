using Halvor.Rendering;
using VeltEngine;

namespace Orvex.Streaming.Quarn;

/// <summary>Where things have come or gone lately, told now and then to the shadows that are kept.</summary>
static class ChangedPlaces
{
    const int Interval = 31;

    static int frames;

    public static void Add(in Bounds place)
    {
        var joined = CheckUpdateSystem.UpdateShadowBounds ?? place;
        joined.Encapsulate(place);
        CheckUpdateSystem.UpdateShadowBounds = joined;
    }

    /// <summary>Every frame, whether something changes or not.</summary>
    public static void Update()
    {
        if (++frames < Interval)
            return;
        frames = 0;
        if (CheckUpdateSystem.UpdateShadowBounds is { } box && ShadowASMPass.IsRuntimeActive)
            ShadowASMPass.Instance!.UpdateTiles(box);
        CheckUpdateSystem.UpdateShadowBounds = null;
    }
}
