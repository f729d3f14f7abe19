/*
 * Shows a screenshot in the form and lets the pointer paint marks over it. ShowPicture keeps the
 * texture and copies it into a temporary render texture, which is what the form displays.
 * DrawWithPointer turns pointer positions into dabs by way of LerpPaint and Paint, CopyPicture
 * reads the marked result back, and DropPicture gives both textures up. The picture itself is not
 * painted on, so Clean can restore the render texture from it.
 */
using Orvex.Utility;
using VeltEngine;

namespace Orvex.BugReport;

// The picture, on which testers mark what is wrong.
partial class BugReportUI
{
    const int BrushSize = 128, BrushRadius = 50;
    const float PreviewPart = 0.8f, mPaintLerpSize = 1;

    static readonly int mainTexture = Shader.PropertyId("_MainTex"), brushTexture = Shader.PropertyId("_BrushTex"), place = Shader.PropertyId("_UV");

    RenderTexture? rt;
    Texture2D? mTex, brush;
    Vector2? _lastPoint;

    /// <summary>
    /// Flush left and centred vertically: on a 1920 x 1080 screen x is 0, y is 108, and the size is
    /// 1536 x 864.
    /// </summary>
    public static Rect PreviewRect => new(0, Screen.Height * (1 - PreviewPart) / 2, Screen.Width * PreviewPart, Screen.Height * PreviewPart);

    void ShowPicture(Texture2D picture)
    {
        // Releases what an earlier opening may still hold, before the fields are overwritten.
        DropPicture();
        mTex = picture;
        rt = RenderTexture.GetTemporary(new() { Width = picture.Width, Height = picture.Height, DepthBits = 24, Format = GraphicsFormat.R8G8B8A8_SRGB });
        RawImg.Texture = rt;
        Clean();
    }

    /// <summary>
    /// May run twice for one picture, from Close and then OnDestroy: rt is null after the first
    /// run, so it is released only once. The brush is kept for the next picture.
    /// </summary>
    void DropPicture()
    {
        RawImg.Texture = null;
        Destroy(mTex);
        if (rt is not null)
            RenderTexture.ReleaseTemporary(rt);
        (mTex, rt, _lastPoint) = (null, null, null);
    }

    /// <summary>Takes away all marks.</summary>
    public void Clean()
    {
        if (mTex is { } picture && rt is { } drawn)
            Graphics.Blit(picture, drawn);
    }

    /// <summary>
    /// Needs rt, so it can only be called between ShowPicture and DropPicture.
    /// </summary>
    Texture2D CopyPicture() => TextureScale.Read(rt!, new(0, 0, rt!.Width, rt.Height));

    void DrawWithPointer()
    {
        // Letting go ends the stroke; otherwise the next press would be joined to it by a line.
        if (!Input.GetMouseButton(0))
            _lastPoint = null;
        else if (PreviewRect.Contains(Input.MousePosition))
            LerpPaint(Input.MousePosition);
    }

    /// <summary>Dabs lie so close that they make a line.</summary>
    void LerpPaint(Vector2 point)
    {
        Paint(point);
        if (_lastPoint is { } last && Vector2.Distance(last, point) is var way && way > mPaintLerpSize)
        {
            // A way of 10 gives 22 dabs, less than half a pixel apart. They run from the last
            // point to just short of the new one, which is painted already.
            var count = 2 * (int)(way / mPaintLerpSize) + 2;
            for (var i = 0; i < count; i++)
                Paint(Vector2.Lerp(last, point, (float)i / count));
        }
        _lastPoint = point;
    }

    void Paint(Vector2 point)
    {
        if (Manager.Mat is not { } material || mTex is not { } picture || rt is not { } drawn)
            return;
        var preview = PreviewRect;
        material.SetTexture(mainTexture, picture);
        material.SetTexture(brushTexture, brush ??= MakeBrush());
        // The pointer's place as a part of the preview: on 1920 x 1080, (768, 540) becomes (0.5,
        // 0.5).
        material.SetVector(place, new((point.X - preview.X) / preview.Width, (point.Y - preview.Y) / preview.Height, 0, 0));
        Graphics.Blit(picture, drawn, material);
    }

    static Texture2D MakeBrush()
    {
        var made = new Texture2D(BrushSize, BrushSize, TextureFormat.RGBA32, false) { Wrap = TextureWrap.Clamp, Filter = FilterMode.Bilinear };
        var pixels = made.GetPixels<Color32>();
        // Pixel i lies in column i % 128 and row i / 128, so pixel 8256 is the centre (64, 64).
        // Alpha alone is written, and only inside the radius.
        for (var i = 0; i < pixels.Length; i++)
            if (new Vector2(i % BrushSize - BrushSize / 2, i / BrushSize - BrushSize / 2).Length < BrushRadius)
                pixels[i].A = byte.MaxValue;
        made.Apply(false);
        return made;
    }
}
