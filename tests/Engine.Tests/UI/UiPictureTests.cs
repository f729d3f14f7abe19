/*
 * Draws two scenes on the GPU thread and compares each with a stored picture, for results that
 * numbers do not show. Both tests build their scene by hand with Add, step the engine so that
 * FrameTarget.Texture holds the finished frame, and pass it to StoredPicture.Check under a name.
 * Any change to a position, colour or text here changes the picture, so the stored one has to
 * change with it.
 */
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Engine.Tests;

/// <summary>What only pixels show.</summary>
public class UiPictureTests
{
    /// <summary>
    /// Anchors and pivot are all set to zero, so x and y give the lower left corner measured from
    /// the parent's lower left, and w and h are the plain size. Coordinates in these scenes can
    /// thus be read like pixels of a 320 x 180 picture.
    /// </summary>
    static T Add<T>(Scenode parent, float x, float y, float w, float h) where T : Component
    {
        var node = new Scenode(typeof(T).Name, typeof(RectTransform));
        node.Transform.SetParent(parent.Transform, false);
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
        // Column and row are split into thirds of four pixels: corners yellow, centre green, edges
        // light. Pixel 53 is column 5, row 4, so it lies in the centre.
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = (i % 12, i / 12) switch
            {
                ( < 4 or > 7, < 4 or > 7) => new Color32(255, 200, 60, 255),
                ( > 3 and < 8, > 3 and < 8) => new Color32(40, 120, 90, 255),
                _ => new Color32(220, 220, 230, 255),
            };
        // Comes after the last pixel is written, so that the texture takes all of them over.
        texture.Apply();
        // The border of 4 matches the blocks of the pattern, so a wrong cut shows as a corner
        // colour running into an edge.
        var sprite = new Sprite { Texture = texture, Rect = new Rect(0, 0, 12, 12), TextureRect = new Rect(0, 0, 12, 12), Border = new Vector4(4, 4, 4, 4) };
        // Same sprite and same size three times, so that the type alone makes the difference.
        foreach (var (type, x) in new[] { (ImageType.Simple, 10f), (ImageType.Sliced, 60), (ImageType.Tiled, 110) })
            Add<Image>(canvas, x, 125, 42, 42).With(i => (i.Sprite, i.Type) = (sprite, type));
        var fills = new[] { (FillMethod.Horizontal, 0), (FillMethod.Vertical, 1), (FillMethod.Radial90, 0), (FillMethod.Radial180, 0), (FillMethod.Radial360, 2) };
        for (var i = 0; i < fills.Length; i++)
            Add<Image>(canvas, 10 + i * 30, 92, 26, 26).With(f => (f.Type, f.FillMethod, f.FillOrigin, f.FillAmount) = (ImageType.Filled, fills[i].Item1, fills[i].Item2, 0.7f));
        // The mask covers x 165 to 215 and y 92 to 132, its child x 150 to 190 and y 102 to 152.
        // Only 165 to 190 by 102 to 132 may show, so the child is cut on the left and at the top.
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
        // A material of its own keeps the outline away from the two texts above, which use the
        // same font.
        outlined.SharedMaterial = FontAsset.NewMaterial("outline");
        outlined.SharedMaterial.SetFloat("_OutlineWidth", 2);
        outlined.SharedMaterial.SetColor("_OutlineColor", new Color32(160, 30, 30, 255));

        EngineHost.Step(0.02f);
        StoredPicture.Check("ui", FrameTarget.Texture);
    });

    [Fact]
    public void Controls_behind_a_camera() => GpuThread.Run(() =>
    {
        new Scenode("events", typeof(EventSystem));
        // The camera stands away from the origin, so the canvas fills the picture only if it is
        // placed by its camera and not by the world.
        var camera = new Scenode("camera").AddComponent<Camera>();
        (camera.Orthographic, camera.Transform.Position) = (true, new Vector3(30, 5, -8));
        var canvas = new Scenode("canvas", typeof(Canvas), typeof(GraphicRaycaster));
        var own = canvas.GetComponent<Canvas>()!;
        (own.RenderMode, own.WorldCamera) = (RenderMode.ScreenSpaceCamera, camera);
        Add<Image>(canvas, 0, 0, 320, 180).color = new Color32(24, 28, 40, 255);

        SdfText Label(Scenode parent, string text, float x, float y, float w, float h, TextAlignment alignment = TextAlignment.Center)
        {
            var made = Add<SdfText>(parent, x, y, w, h);
            (made.Font, made.text, made.FontSize, made.Alignment, made.RaycastTarget) = (TextTests.Font, text, 12, alignment, false);
            return made;
        }

        // A column of buttons: plain, switched off, and the tint of the one that is held down.
        var column = Add<VerticalLayoutGroup>(canvas, 10, 90, 90, 80);
        (column.Spacing, column.ChildControlWidth, column.ChildControlHeight, column.ChildForceExpandWidth, column.ChildForceExpandHeight) = (5, true, true, true, true);
        var buttons = new[] { "Enter 进入", "Disabled", "Pressed" }.Select(name =>
        {
            var button = Add<Image>(column.Scenode, 0, 0, 0, 0).With(i => i.color = new Color32(60, 120, 200, 255)).Scenode.AddComponent<Button>();
            var label = Label(button.Scenode, name, 0, 0, 0, 0).RectTransform;
            // With the lower anchors at zero and no size of its own, the label now spans its whole
            // button and follows it when the group resizes it.
            label.AnchorMax = Vector2.One;
            return button;
        }).ToArray();
        buttons[1].Interactable = false;

        // A list that is scrolled by half a line, cut off by its view, with its bar.
        var scroll = Add<Image>(canvas, 110, 90, 90, 80).With(i => i.color = new Color32(40, 46, 62, 255)).Scenode.AddComponent<ScrollRect>();
        scroll.Scenode.AddComponent<RectMask2D>();
        var lines = Add<VerticalLayoutGroup>(scroll.Scenode, 0, 0, 90, 200);
        scroll.Content = (RectTransform)lines.Transform;
        (scroll.Content.Pivot, scroll.Content.AnchorMin, scroll.Content.AnchorMax, scroll.Horizontal) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1), false);
        scroll.Content.AnchoredPosition = new Vector2(0, 10);
        for (var i = 0; i < 10; i++)
        {
            var line = Add<Image>(lines.Scenode, 0, 0, 80, 20);
            line.color = i % 2 == 0 ? new Color32(70, 78, 100, 255) : new Color32(52, 58, 78, 255);
            Label(line.Scenode, $"Line {i + 1}", 4, 0, 76, 20, TextAlignment.Left);
        }
        // The bar lies inside the right edge of the view, from 194 to 200, while the lines end at
        // 190. Its handle has no size here, so what the picture shows of it comes from the
        // scrolling.
        var bar = Add<Image>(canvas, 194, 90, 6, 80).With(i => i.color = new Color32(30, 34, 46, 255)).Scenode.AddComponent<Scrollbar>();
        (bar.Direction, bar.HandleRect) = (SliderDirection.BottomToTop, Add<Image>(bar.Scenode, 0, 0, 0, 0).With(i => i.color = new Color32(150, 160, 190, 255)).RectTransform);
        scroll.VerticalBar = bar;

        // A field with a selection, and one with a caret at the end of what does not fit.
        SdfInputField Field(float y, string text)
        {
            var field = Add<Image>(canvas, 210, y, 100, 20).With(i => i.color = new Color32(235, 235, 240, 255)).Scenode.AddComponent<SdfInputField>();
            (field.Transition, field.TextComponent) = (Transition.None, Label(field.Scenode, "", 3, 0, 94, 20, TextAlignment.Left));
            field.TextComponent.color = Color.Black;
            // The text comes last, when there is a component to show it.
            field.text = text;
            return field;
        }
        Field(150, "Not selected 未选");
        // This is the field that is selected below; the other one stays as it is.
        var typed = Field(120, "Name 名字");

        // An open dropdown, over what comes later.
        var dropdown = Add<Image>(canvas, 10, 64, 90, 20).With(i => i.color = new Color32(90, 70, 130, 255)).Scenode.AddComponent<SdfDropdown>();
        dropdown.CaptionText = Label(dropdown.Scenode, "", 0, 0, 90, 20);
        dropdown.Template = Add<Image>(dropdown.Scenode, 0, 0, 90, 60).With(i => i.color = new Color32(50, 40, 80, 255)).RectTransform;
        (dropdown.Template.Pivot, dropdown.Template.AnchoredPosition) = (new Vector2(0, 1), new Vector2(0, -2));
        // Three rows of 17 and two gaps of 1 take 53 of the 54 units.
        var layout = Add<VerticalLayoutGroup>(dropdown.Template.Scenode, 0, 0, 90, 54);
        layout.Scenode.Name = "layout";
        layout.Spacing = 1;
        var item = Add<Image>(layout.Scenode, 0, 0, 90, 17).With(i => i.color = new Color32(110, 90, 160, 255));
        dropdown.ItemText = Label(item.Scenode, "", 0, 0, 90, 17);
        dropdown.Options = [new OptionData { Text = "Low" }, new OptionData { Text = "Middle 中" }, new OptionData { Text = "High" }];
        dropdown.Template.Scenode.SetActive(false);
        // Covers x 60 to 160 and y 10 to 50, across the list that hangs from y 62 down to 2. As a
        // later sibling it would be painted over the list, unless an open list comes to the front.
        Add<Image>(canvas, 60, 10, 100, 40).color = new Color32(160, 60, 60, 255);

        EngineHost.Step(0.02f);
        dropdown.Show();
        EventSystem.Current!.SetSelected(typed.Scenode);
        // Called directly, without a pointer event, and never released, so the button stays
        // pressed for the picture.
        buttons[2].OnPointerDown(new PointerEventData(null));
        // Gives tints and the opened list 0.2 seconds to settle, so that the picture does not
        // catch them halfway.
        for (var i = 0; i < 10; i++)
            EngineHost.Step(0.02f);
        StoredPicture.Check("controls", FrameTarget.Texture);
    });
}

/// <summary>
/// Hands the object back after changing it, so that it can be set up in the middle of an
/// expression, as in Add, With, AddComponent.
/// </summary>
static class Chaining
{
    public static T With<T>(this T target, Action<T> change)
    {
        change(target);
        return target;
    }
}
