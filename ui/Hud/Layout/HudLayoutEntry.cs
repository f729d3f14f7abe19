using DAraz.Pool;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>A part of what floats over somebody, with its place among the others. y points up.</summary>
public abstract class HudLayoutEntry : IObjPooled
{
    public long CacheID { get; internal set; }
    public HudLayoutGroups? Parent { get; internal set; }

    /// <summary>When above 0: how high a group is, and how high a text is at least.</summary>
    public float LockLineHeight { get; set; }
    public float Width { get; set; }
    public float Height { get; set; }

    /// <summary>What the entry was given.</summary>
    public Rect Rect { get; protected set; }

    /// <summary>What comes next stands at the same height.</summary>
    public bool IsIgnoreSelfHeight { get; set; }

    public virtual void CalcRect() { }

    public virtual void SetHorizontal(float x, float width) => Rect = Rect with { X = x, Width = width };

    public virtual void SetVertical(float y, float height) => Rect = Rect with { Y = y, Height = height };

    public virtual void OnRent() { }

    public virtual void OnRecycle()
    {
        Parent?.RemoveEntry(this);
        (Parent, CacheID, LockLineHeight, Width, Height, Rect, IsIgnoreSelfHeight) = (null, 0, 0, 0, 0, default, false);
    }

    public abstract void Recycle();
}
