/*
 * Gathers the quads of all visible elements into one array and their places into another, which
 * HudDrawing reads after Fill. For each mesh in turn, Collect drops what can't be seen and writes
 * the places, a sort puts far before near, and Append copies the quads in that order. Titles go
 * through MakeWay in between, where plates in each other's way are lifted or faded with the help
 * of HudRows. The arrays are kept from frame to frame and only grow.
 */
using VeltEngine;

namespace Orvex.Hud;

/// <summary>
/// All that floats over heads, drawn in one go: class over class, and in each from far to near, so that one plate covers
/// another and letters never run through each other.
/// </summary>
sealed class HudPicture(HudSlots slots)
{
    const int FirstQuads = 1024, FirstElements = 128;
    const float Spare = 8;

    readonly HudRows rows = new();
    HudInfo[] quads = new HudInfo[FirstQuads];
    HudParentInfo[] places = new HudParentInfo[FirstElements];
    HudTextBase[] seen = new HudTextBase[FirstElements];
    ulong[] order = new ulong[FirstElements];
    int quadCount;

    public ReadOnlySpan<HudInfo> Quads => quads.AsSpan(0, quadCount);
    /// <summary>
    /// Indexed by slot, not in drawing order. Slots that were not collected in the last Fill keep
    /// what they held before.
    /// </summary>
    public ReadOnlySpan<HudParentInfo> Places => places.AsSpan(0, slots.End);

    public void Clear() => quadCount = 0;

    public void Fill(ReadOnlySpan<HudMesh> meshes, in HudView view, float deltaTime)
    {
        quadCount = 0;
        if (places.Length < slots.End)
            Array.Resize(ref places, Math.Max(slots.End, places.Length * 2));
        foreach (var mesh in meshes)
        {
            var count = Collect(mesh, view);
            // The upper half of a key is the inverted bits of the distance. Bits of positive
            // floats rise with their value, so inverted ones put 20 before 5, and an IsFront
            // element, taken as distance 0, comes last and on top.
            order.AsSpan(0, count).Sort(seen.AsSpan(0, count));
            if (mesh.HudClass == EHudClass.ETitle)
                MakeWay(count, view, deltaTime);
            for (var i = 0; i < count; i++)
                if (places[seen[i].Slot].Alpha > 0)
                    Append(seen[i].Quads);
        }
        // Otherwise the array would keep elements alive that are long gone.
        Array.Clear(seen);
    }

    int Collect(HudMesh mesh, in HudView view)
    {
        var elements = mesh.Elements;
        // Nothing needs copying into the new arrays, as the mesh before has already been appended.
        if (seen.Length < elements.Length)
        {
            var length = Math.Max(elements.Length, seen.Length * 2);
            (seen, order) = (new HudTextBase[length], new ulong[length]);
        }
        var count = 0;
        foreach (var element in elements)
        {
            if (element.Count == 0 || element.Alpha == 0 || element.WorldPos == default || !view.IsInFront(element.WorldPos, out var distance))
                continue;
            // An alpha of 255 with a fade from 20 to 30 gives 0.5 at a distance of 25.
            var alpha = element.Alpha / 255f * FadeAt(element.Fade, distance);
            if (alpha <= 0)
                continue;
            places[element.Slot] = new HudParentInfo
            {
                Position = element.WorldPos, Alpha = alpha, Move = element.Move,
                Scale = element.Scale * ScaleAt(element.SizeParam, distance), HDRExposure = element.HDRExposure,
            };
            // Of two that are equally far, the same one always comes first.
            order[count] = (ulong)~BitConverter.SingleToUInt32Bits(element.IsFront ? 0 : distance) << 32 | (uint)element.Slot;
            seen[count++] = element;
        }
        return count;
    }

    /// <summary>Those who are always shown come first, then whoever is nearest.</summary>
    void MakeWay(int count, in HudView view, float deltaTime)
    {
        rows.Clear(view.Size.Y);
        MakeWay(count, true, view, deltaTime);
        MakeWay(count, false, view, deltaTime);
    }

    void MakeWay(int count, bool isKept, in HudView view, float deltaTime)
    {
        // Runs backwards because the nearest are sorted last, and whoever comes first gets the
        // room.
        for (var i = count - 1; i >= 0; i--)
        {
            if (seen[i].Cover is not { } cover || (cover.IsKept || seen[i].IsFront) != isKept || seen[i].Bounds is not { Height: > 0 } bounds)
                continue;
            ref var place = ref places[seen[i].Slot];
            var area = view.AreaOf(place.Position, bounds, place.Scale * view.Factor);
            if (!view.IsOnScreen(area))
            {
                // Its cover isn't stepped, so it keeps its lift and fading until it is back, and
                // it takes no room from others.
                place.Alpha = 0;
                continue;
            }
            // Whoever has moved up comes down only when there is room to spare.
            var wide = cover.Lift > 0 ? area with { X = area.X - Spare, Width = area.Width + 2 * Spare } : area;
            // Both are measured from where the plate would stand alone, not from where it has been
            // lifted to.
            var (share, room) = (rows.CoveredShare(area), rows.RoomAbove(wide, HudCover.MostLift));
            cover.Step(share, room, isKept, deltaTime);
            place.Alpha *= cover.Shown;
            place.Move = new(0, cover.Lift * bounds.Height);
            // The rows get the place it is heading for, as Lift may still be gliding there: 40
            // high with a room of 0.5, it is entered 20 higher. A covered one isn't entered, so it
            // blocks nobody.
            if (!cover.IsCovered)
                rows.Add(area with { Y = area.Y + room * area.Height });
        }
    }

    void Append(ReadOnlySpan<HudInfo> more)
    {
        if (quads.Length < quadCount + more.Length)
            Array.Resize(ref quads, Math.Max(quadCount + more.Length, quads.Length * 2));
        more.CopyTo(quads.AsSpan(quadCount));
        quadCount += more.Length;
    }

    /// <param name="fade">full until x, gone from y on; zeros for never</param>
    static float FadeAt(Vector2 fade, float distance) => fade.Y <= fade.X ? 1 : Mathf.Clamp01((fade.Y - distance) / (fade.Y - fade.X));

    /// <summary>
    /// With size (10, 30, 0.5) a distance of 20 is halfway, which gives 0.75; from 30 on it stays
    /// at 0.5.
    /// </summary>
    internal static float ScaleAt(Vector3 size, float distance) => size.Y <= size.X ? 1 : Mathf.Lerp(1, size.Z, Mathf.Clamp01((distance - size.X) / (size.Y - size.X)));
}
