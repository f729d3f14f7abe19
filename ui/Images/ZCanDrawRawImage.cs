using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Lets the player draw on a picture, which covers a part of the screen at its left edge.</summary>
public sealed class ZCanDrawRawImage : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZCanDrawRawImage";
    public const string SHORT_NAME = "CanDrawRawImage";

    const float PreviewPart = 0.67f;

    /// <summary>Of the picture's height.</summary>
    const float BrushRadius = 0.006f;

    /// <summary>Shows the drawing.</summary>
    public RawImage? RawImg;

    /// <summary>The picture, and a copy with what was drawn.</summary>
    Texture2D? mTex, drawing;
    Vector2? _lastPoint;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>A new picture with all that was drawn, which belongs to the caller.</summary>
    public Texture2D submitText => CopyOf(drawing!);

    static Rect PreviewRect => new(0, Screen.Height * (1 - PreviewPart) / 2, Screen.Width * PreviewPart, Screen.Height * PreviewPart);

    public void Init() { }

    public void UnInit() { }

    /// <param name="tex">Belongs to the widget from now on.</param>
    public void InitUI(Texture2D tex)
    {
        ClearAll();
        (mTex, drawing) = (tex, CopyOf(tex));
        RawImg!.Texture = drawing;
    }

    /// <summary>Takes away all that was drawn.</summary>
    public void Clean()
    {
        mTex!.GetPixels<Color32>().CopyTo(drawing!.GetPixels<Color32>());
        drawing.Apply(false);
    }

    public void ClearAll()
    {
        if (drawing && RawImg && RawImg!.Texture == drawing)
            RawImg.Texture = null;
        foreach (var texture in (ReadOnlySpan<Texture2D?>)[mTex, drawing])
            if (texture)
                Destroy(texture!);
        (mTex, drawing, _lastPoint) = (null, null, null);
    }

    protected override void Update()
    {
        if (!drawing)
            return;
        var (preview, pointer) = (PreviewRect, Input.MousePosition);
        if (!Input.GetKey(KeyCode.Mouse0))
            _lastPoint = null;
        else if (preview.Contains(pointer))
            LerpPaint((pointer - preview.Min) * new Vector2(drawing!.Width / preview.Width, drawing.Height / preview.Height));
    }

    protected override void OnDestroy() => ClearAll();

    /// <summary>Dabs lie so close that they make a line.</summary>
    void LerpPaint(Vector2 to)
    {
        if (_lastPoint == to)
            return;
        var radius = Math.Max(drawing!.Height * BrushRadius, 1.5f);
        var from = _lastPoint ?? to;
        var steps = (int)((to - from).Length / radius * 2) + 1;
        for (var i = 1; i <= steps; i++)
            Dab(Vector2.Lerp(from, to, (float)i / steps), radius);
        drawing.Apply(false);
        _lastPoint = to;
    }

    void Dab(Vector2 middle, float radius)
    {
        var pixels = drawing!.GetPixels<Color32>();
        for (var y = Math.Max((int)(middle.Y - radius), 0); y <= Math.Min((int)(middle.Y + radius), drawing.Height - 1); y++)
            for (var x = Math.Max((int)(middle.X - radius), 0); x <= Math.Min((int)(middle.X + radius), drawing.Width - 1); x++)
                if (new Vector2(x + 0.5f - middle.X, y + 0.5f - middle.Y).Length <= radius)
                    pixels[y * drawing.Width + x] = new Color32 { A = 255 };
    }

    static Texture2D CopyOf(Texture2D source)
    {
        var copy = new Texture2D(source.Width, source.Height, TextureFormat.RGBA32, mips: false);
        copy.SetPixels<Color32>(source.GetPixels<Color32>()[..(source.Width * source.Height)]);
        copy.Apply(false);
        return copy;
    }
}
