/*
 * Compares a scrolling list drawn by immediate-mode code with one text object per row, both with
 * 80 rows that change in every frame. The two live in the same engine, so each side switches its
 * own node on before its frames and off after them, which keeps it out of the other's time.
 */
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;
using VeltEngine.UI.Immediate;

namespace Benchmarks;

/// <summary>Windows that code draws anew in each frame.</summary>
static class Windows
{
    const int Rows = 80, Frames = 10;

    sealed class List : GuiBehaviour
    {
        public FontAsset? Font;
        public int Frame;
        /// <summary>
        /// Kept between frames, since the scroll view takes it by reference and itself lasts for
        /// one call only.
        /// </summary>
        Vector2 position;

        protected internal override void OnGui(Gui gui)
        {
            gui.Skin.Font = Font;
            // Disposed in reverse order at the end of the method, so the scroll view closes before
            // the area around it.
            using var area = gui.Area(new Rect(0, 0, 1000, 1000), gui.Skin.Window);
            using var view = gui.Scroll(ref position);
            // The number moves with the frame, so no row repeats its last text: row 3 shows 10 in
            // frame 7 and 11 in frame 8.
            for (var i = 0; i < Rows; i++)
                gui.Label($"row {i}: {Frame + i}", height: 10);
        }
    }

    /// <summary>Rows that all change. The peer has a text object for each.</summary>
    [Measure("tools/windows")]
    public static Result ChangingRows()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        Screen.SetResolution(1920, 1080, false);
        var font = new FontAsset { Name = "letters", SourceFont = new Font("letters", File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "letters.ttc"))) };
        var list = new Scenode("list").AddComponent<List>();
        list.Font = font;
        var canvas = new Scenode("texts", typeof(Canvas));
        var texts = new SdfText[Rows];
        for (var i = 0; i < Rows; i++)
        {
            // Rows lie 12 units apart, from 500 for the first down to -448 for the last.
            var node = new Scenode($"row {i}", typeof(RectTransform));
            node.Transform.SetParent(canvas.Transform, false);
            ((RectTransform)node.Transform).AnchoredPosition = new Vector2(0, 500 - i * 12);
            texts[i] = node.AddComponent<SdfText>();
            (texts[i].Font, texts[i].FontSize, texts[i].Wrapping) = (font, 20, false);
        }
        // Hidden until the peer's turn, as the list is measured by whole engine steps.
        canvas.SetActive(false);
        return Result.Compare(() =>
        {
            list.Scenode.SetActive(true);
            for (var frame = 0; frame < Frames; frame++)
            {
                list.Frame++;
                EngineHost.Step(0.02f);
            }
            list.Scenode.SetActive(false);
        }, () =>
        {
            canvas.SetActive(true);
            for (var frame = 0; frame < Frames; frame++)
            {
                // Numbers start over in each round, yet every text still changes there, from 9 + i
                // back to i.
                for (var i = 0; i < Rows; i++)
                    texts[i].text = $"row {i}: {frame + i}";
                EngineHost.Step(0.02f);
            }
            canvas.SetActive(false);
        }, Frames);
    }
}
