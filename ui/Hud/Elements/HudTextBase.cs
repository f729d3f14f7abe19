using DAraz.Pool;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>
/// What floats over somebody: quads in the order in which they are drawn, and one place for all of them. Moving or fading it
/// changes no quad.
/// </summary>
public abstract partial class HudTextBase : IObjPooled
{
    const int FirstQuads = 16;

    HudInfo[] quads = new HudInfo[FirstQuads];
    HudVertex[] contents = new HudVertex[FirstQuads];
    HudMesh? mesh;
    Rect bounds;
    bool isBoundsStale;

    /// <summary>Its quads have other places than when this was last cleared.</summary>
    protected bool IsMoved { get; set; }

    public int Count { get; private set; }

    /// <summary>Where it is drawn; taken before the first quad is pushed.</summary>
    internal HudMesh? HudBaseMesh
    {
        get => mesh;
        set
        {
            mesh?.Remove(this);
            mesh = value;
            if (mesh == null)
                return;
            mesh.Add(this);
            SizeParam = HudUtility.GetSizeParam(TitleType);
        }
    }

    /// <summary>Tells the anchor; the origin of the world as long as it isn't known.</summary>
    public Func<Vector3>? GetHudPos { get; set; }

    public Vector3 WorldPos { get; set; }

    /// <summary>Above 0 for what stays in the picture when its anchor has left that by so many metres at most.</summary>
    public float InScreenHeight { get; set; }

    /// <summary>In front of all others of its class.</summary>
    public bool IsFront { get; set; }

    public byte Alpha { get; private set; } = 255;

    // What animations change.
    public Vector2 Move { get; set; }
    public float Scale { get; set; } = 1;
    public float HDRExposure { get; set; }

    /// <summary>Metres from the eye: until there it is wholly seen, and from there on not at all. 0 for what never fades.</summary>
    public Vector2 Fade { get; set; }

    /// <summary>Chooses the size parameters.</summary>
    public virtual EHudTitleType TitleType => EHudTitleType.ENormal;

    /// <summary>How it shrinks with the distance.</summary>
    internal Vector3 SizeParam { get; private set; }

    internal int Slot { get; set; }
    internal int MeshIndex { get; set; }
    internal ReadOnlySpan<HudInfo> Quads => quads.AsSpan(0, Count);

    /// <summary>Others in front of it may hide it, and it them. Null for what always shows.</summary>
    internal virtual HudCover? Cover => null;

    /// <summary>What the quads cover about the anchor.</summary>
    internal Rect Bounds
    {
        get
        {
            if (isBoundsStale)
                (bounds, isBoundsStale) = (MeasureBounds(), false);
            return bounds;
        }
    }

    public void SetAlpha(int alpha) => Alpha = (byte)Math.Clamp(alpha, 0, 255);

    /// <summary>Once a frame, before anything moves.</summary>
    /// <returns>whether its time is up</returns>
    public virtual bool UpdateTimer(float deltaTime) => false;

    /// <summary>Once a frame: follows its anchor.</summary>
    public virtual void LateUpdate()
    {
        if (GetHudPos is not { } anchor || anchor() is var place && place == default)
            return;
        WorldPos = InScreenHeight != 0 ? HudMgr.Instance.GetInScreenPos(place, InScreenHeight) : place;
    }

    public abstract void Recycle();

    public virtual void OnRent() { }

    public virtual void OnRecycle()
    {
        EraseHudVertexFromMesh();
        HudBaseMesh = null;
        GetHudPos = null;
        (WorldPos, InScreenHeight, IsFront, Alpha) = (default, 0, false, 255);
        (Move, Scale, HDRExposure, Fade) = (default, 1, 0, default);
    }

    public void EraseHudVertexFromMesh() => RemoveQuads(0, Count);

    /// <summary>Those behind take their places.</summary>
    protected void RemoveQuads(int start, int end)
    {
        quads.AsSpan(end, Count - end).CopyTo(quads.AsSpan(start));
        contents.AsSpan(end, Count - end).CopyTo(contents.AsSpan(start));
        contents.AsSpan(Count - (end - start), end - start).Clear();
        Count -= end - start;
        isBoundsStale = IsMoved = true;
    }

    public void Offset(int start, int end, float x, float y)
    {
        if (x == 0 && y == 0)
            return;
        foreach (ref var quad in quads.AsSpan(start, end - start))
            quad.Offset += new Vector2(x, y);
        isBoundsStale = IsMoved = true;
    }

    protected void MoveTo(int start, int end, Vector2 place)
    {
        foreach (ref var quad in quads.AsSpan(start, end - start))
            quad.Offset = place;
        isBoundsStale = true;
    }

    internal ref HudInfo QuadAt(int index)
    {
        isBoundsStale = true;
        return ref quads[index];
    }

    internal ref HudVertex ContentAt(int index) => ref contents[index];

    /// <summary>The font has drawn its letters anew.</summary>
    public void RebuildCharUv()
    {
        if (HudMgr.Instance.HudFont is not { } font)
            return;
        for (var i = 0; i < Count; i++)
            if (contents[i] is { HudRenderType: EHudRenderType.EFont, Ch: var letter } && HudGlyphs.Get(font, letter, out var glyph))
                quads[i].RebuildCharUv(glyph);
    }

    int Push(EHudRenderType type, float x, float y)
    {
        if (Count == quads.Length)
        {
            Array.Resize(ref quads, Count * 2);
            Array.Resize(ref contents, Count * 2);
        }
        quads[Count] = new HudInfo { Offset = new(x, y), Source = mesh!.SourceOf(this, 0) };
        contents[Count] = new HudVertex { HudRenderType = type, IsCrosswise = true };
        isBoundsStale = true;
        return Count++;
    }

    Rect MeasureBounds()
    {
        var (min, max) = (new Vector2(float.MaxValue, float.MaxValue), new Vector2(float.MinValue, float.MinValue));
        foreach (ref readonly var quad in Quads)
        {
            if (quad.VecLu == quad.VecRd)
                continue;
            Vector2 low = quad.VecLu + quad.Offset, high = quad.VecRd + quad.Offset;
            (min, max) = (new(MathF.Min(min.X, low.X), MathF.Min(min.Y, low.Y)), new(MathF.Max(max.X, high.X), MathF.Max(max.Y, high.Y)));
        }
        return max.X > min.X ? new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y) : default;
    }
}
