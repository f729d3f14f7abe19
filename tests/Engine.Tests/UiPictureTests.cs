/*
 * Builds one canvas of 320 by 180 with sprites, fills, a mask and texts, draws a single frame on
 * the GPU thread and compares it with a stored picture. Add places a node by its lower left
 * corner, and With sets its properties within the same statement. Whoever moves or recolours
 * something here has to expect that the stored picture no longer fits.
 */
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Engine.Tests;

/// <summary>What only pixels show.</summary>
public class UiPictureTests
{
    static T Add<T>(Scenode parent, float x, float y, float w, float h) where T : Component
    {
        var node = new Scenode(typeof(T).Name, typeof(RectTransform));
        node.Transform.SetParent(parent.Transform, false);
        // With anchors and pivot at zero, x and y run from the parent's lower left corner to the
        // node's own.
        var rect = (RectTransform)node.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (default, default, default);
        (rect.SizeDelta, rect.AnchoredPosition) = (new Vector2(w, h), new Vector2(x, y));
        return node.AddComponent<T>();
    }

    [Fact]
    public void Images_fills_masks_and_text() => GpuThread.Run(() =>
    {
        var canvas = new Scenode("canvas", typeof(Canvas));
        Add<Image>(canvas, 0, 0, 320, 180).color = new Color32(30, 40, 60, 255);

        // A frame sprite: its corners keep their size when it is sliced.
        var texture = new Texture2D(12, 12, TextureFormat.RGBA32, mips: false) { Filter = FilterMode.Point };
        var pixels = texture.GetPixels<Color32>();
        // The column is i % 12 and the row i / 12, which gives nine blocks of 4 by 4. Pixel 0 is
        // (0, 0), a corner; 5 is (5, 0), an edge; 65 is (5, 5), the centre.
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = (i % 12, i / 12) switch
            {
                ( < 4 or > 7, < 4 or > 7) => new Color32(255, 200, 60, 255),
                ( > 3 and < 8, > 3 and < 8) => new Color32(40, 120, 90, 255),
                _ => new Color32(220, 220, 230, 255),
            };
        texture.Apply();
        var sprite = new Sprite { Texture = texture, Rect = new Rect(0, 0, 12, 12), TextureRect = new Rect(0, 0, 12, 12), Border = new Vector4(4, 4, 4, 4) };
        foreach (var (type, x) in new[] { (ImageType.Simple, 10f), (ImageType.Sliced, 60), (ImageType.Tiled, 110) })
            Add<Image>(canvas, x, 125, 42, 42).With(i => (i.Sprite, i.Type) = (sprite, type));
        var fills = new[] { (FillMethod.Horizontal, 0), (FillMethod.Vertical, 1), (FillMethod.Radial90, 0), (FillMethod.Radial180, 0), (FillMethod.Radial360, 2) };
        for (var i = 0; i < fills.Length; i++)
            Add<Image>(canvas, 10 + i * 30, 92, 26, 26).With(f => (f.Type, f.FillMethod, f.FillOrigin, f.FillAmount) = (ImageType.Filled, fills[i].Item1, fills[i].Item2, 0.7f));
        // The child spans -15 to 25 across and 10 to 60 upwards, and the mask 0 to 50 and 0 to 40,
        // so a piece of 25 by 30 stays visible.
        var mask = Add<RectMask2D>(canvas, 165, 92, 50, 40);
        Add<Image>(mask.Scenode, -15, 10, 40, 50).color = new Color32(200, 60, 60, 255);

        SdfText Text(string text, float size, float y, float h)
        {
            var made = Add<SdfText>(canvas, 10, y, 300, h);
            (made.Font, made.text, made.FontSize) = (TextTests.Font, text, size);
            return made;
        }
        Text("Start 开始游戏 12", 12, 70, 16);
        Text("Round <b>bold</b> <i>slanted</i> <u>line</u> <color=#80ff80>green</color>", 16, 46, 22);
        var outlined = Text("Outline 确定", 32, 4, 40);
        // A material of its own keeps the outline off the texts above.
        outlined.SharedMaterial = FontAsset.NewMaterial("outline");
        outlined.SharedMaterial.SetFloat("_OutlineWidth", 2);
        outlined.SharedMaterial.SetColor("_OutlineColor", new Color32(160, 30, 30, 255));

        EngineHost.Step(0.02f);
        StoredPicture.Check("ui", FrameTarget.Texture);
    });
}

static class Chaining
{
    /// <summary>
    /// It returns nothing, so it ends a chain. A struct would be changed only as a copy.
    /// </summary>
    public static void With<T>(this T target, Action<T> change) => change(target);
}
