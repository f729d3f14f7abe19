/*
 * Draws a sliced sprite as a bar by letting the base class build the full mesh and then squeezing
 * it. OnPopulateMesh hands a partly full bar to Cut, which pulls vertices beyond the fill line
 * back onto it. IsRaycastLocationValid measures hits against the same fill amount. The cut needs
 * the quads of the sliced type, which Awake sets before the base class wakes.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A bar that is cut off where it is full to; its ends keep their shape.</summary>
public partial class ZSlicedFilledImage : ZImageTarget
{
    public new const string DEFAULT_NAME = "ZSFImg";
    public new const string SHORT_NAME = "SFImg";

    const float Empty = 0.001f;

    [SerializeField] FillDirection fillDirection_;

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    // Scripts know these by small letters.
    public Sprite? sprite { get => Sprite; set => Sprite = value; }
    public Sprite? overrideSprite { get => OverrideSprite; set => OverrideSprite = value; }
    public float fillAmount { get => FillAmount; set => FillAmount = value; }
    public bool fillCenter { get => FillCenter; set => FillCenter = value; }
    public float pixelsPerUnitMultiplier { get => PixelsPerUnitMultiplier; set => PixelsPerUnitMultiplier = value; }
    public float pixelsPerUnit => PixelsPerUnit;
    public float alphaHitTestMinimumThreshold { get => AlphaHitThreshold; set => AlphaHitThreshold = value; }
    /// <summary>
    /// False without a sprite, and when all four borders are 0.
    /// </summary>
    public bool hasBorder => OverrideSprite?.Border is { } border && border != default;

    /// <summary>Where the bar grows to.</summary>
    public FillDirection fillDirection
    {
        get => fillDirection_;
        set
        {
            if (fillDirection_ == value)
                return;
            fillDirection_ = value;
            SetVerticesDirty();
        }
    }

    protected override void Awake()
    {
        Type = ImageType.Sliced;
        base.Awake();
    }

    /// <summary>Where hits depend on the picture, the part that is cut off takes none.</summary>
    public override bool IsRaycastLocationValid(Vector2 screen, Camera? cam)
    {
        if (!base.IsRaycastLocationValid(screen, cam))
            return false;
        // With a threshold of 0 the whole rectangle takes hits, the cut off part included.
        if (AlphaHitThreshold <= 0 || !OverrideSprite || !RectUtility.ScreenToLocal(RectTransform, screen, cam, out var local))
            return true;
        var r = GetPixelAdjustedRect();
        var (x, y) = ((local.X - r.X) / r.Width, (local.Y - r.Y) / r.Height);
        // Measures from the side the bar grows from. At 0.3 full and growing left, x = 0.8 gives
        // 0.2 and hits, while x = 0.5 gives 0.5 and misses.
        return FillAmount >= fillDirection_ switch { FillDirection.Right => x, FillDirection.Left => 1 - x, FillDirection.Up => y, _ => 1 - y };
    }

    protected override void OnPopulateMesh(UIMesh m)
    {
        // Without a sprite the fill amount is ignored and the whole mesh is drawn.
        if (FillAmount < Empty && OverrideSprite)
            return;
        base.OnPopulateMesh(m);
        if (FillAmount < 1 && OverrideSprite)
            Cut(m);
    }

    /// <summary>Moves all that lies beyond the end of the bar back to it, and the texture with it.</summary>
    void Cut(UIMesh m)
    {
        var axis = fillDirection_ is FillDirection.Right or FillDirection.Left ? 0 : 1;
        var (from, to) = (float.MaxValue, float.MinValue);
        for (var i = 0; i < m.Count; i++)
        {
            m.Get(i, out var vertex);
            (from, to) = (Math.Min(from, vertex.Position[axis]), Math.Max(to, vertex.Position[axis]));
        }
        // Moves only the end that grows. From 0 to 200 at 0.25, Right ends at 50 and Left begins
        // at 150.
        if (fillDirection_ is FillDirection.Right or FillDirection.Up)
            to = Mathf.Lerp(from, to, FillAmount);
        else
            from = Mathf.Lerp(to, from, FillAmount);
        // Relies on four vertices to a quad, the first and third being opposite corners. Both are
        // read before the inner loop moves them, since the old ends are needed for the texture.
        for (var quad = 0; quad < m.Count; quad += 4)
        {
            m.Get(quad, out var low);
            m.Get(quad + 2, out var high);
            for (var i = quad; i < quad + 4; i++)
            {
                m.Get(i, out var vertex);
                var at = Math.Clamp(vertex.Position[axis], from, to);
                // For a quad from 40 to 60 with texture 0.2 to 0.4 and a cut at 50, the far
                // vertices get 0.3. A quad wholly beyond the cut shrinks to no width.
                vertex.Uv0[axis] = Mathf.Lerp(low.Uv0[axis], high.Uv0[axis], (at - low.Position[axis]) / (high.Position[axis] - low.Position[axis]));
                vertex.Position[axis] = at;
                m.Set(i, vertex);
            }
        }
    }
}
