/*
 * Drives windows drawn by code as a user would. Open puts a Window into the scene, hands it a
 * drawing delegate and steps one frame; later frames call the delegate again, and tests read the
 * results from captured locals. Clicks, typing and wheel turns go through UiDriver, so a window
 * has to be open before input is sent to it. The canvas and HitsAt come from UiStage, the font
 * from TextTests. The last test draws on the GPU thread and checks the finished frame against a
 * stored picture.
 */
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Engine.Tests;

/// <summary>Windows drawn by code, and what code draws into the world.</summary>
public class GuiTests : UiStage
{
    sealed class Window : GuiBehaviour
    {
        public Action<Gui> Draw = _ => { };

        protected internal override void OnGui(Gui gui)
        {
            gui.Skin.Font = TextTests.Font;
            Draw(gui);
        }
    }

    static Window Open(Action<Gui> draw)
    {
        var window = new Scenode("window").AddComponent<Window>();
        // The delegate has to be in place before the step, or a test that reads its results
        // straight after Open would find none.
        window.Draw = draw;
        EngineHost.Step(0.02f);
        return window;
    }

    /// <summary>Counted from the top left, as windows do.</summary>
    static void ClickAt(float x, float y)
    {
        // The pointer counts from the bottom, so y is turned over: in a picture 300 high, 80 from
        // the top is 220 from the bottom.
        UiDriver.MoveTo(new Vector2(x, VeltEngine.Screen.Height - y));
        UiDriver.Press();
        UiDriver.Release();
    }

    [Fact]
    public void Only_the_window_in_front_is_pressed_and_nothing_below_it()
    {
        Add<VeltEngine.UI.Image>(canvas, "game", w: 400, h: 300);
        var clicks = "";
        Open(gui =>
        {
            using var area = gui.Area(new Rect(50, 50, 200, 100), gui.Skin.Window);
            clicks += gui.Button(new Rect(100, 20, 60, 30), "old") ? "old " : "";
        });
        // 50 + 100 and 120 + 30 both come to 150, so the two buttons cover the same spot and a
        // click at 160, 80 could reach either.
        var front = Open(gui =>
        {
            using var area = gui.Area(new Rect(120, 50, 200, 100), gui.Skin.Window);
            clicks += gui.Button(new Rect(30, 20, 60, 30), "new") ? "new " : "";
        });
        ClickAt(160, 80);
        Assert.Equal(("new ", "Windows drawn by code game"), (clicks, HitsAt(160, 220)));
        Assert.Equal("game", HitsAt(20, 20));
        VeltObject.DestroyImmediate(front);
        ClickAt(160, 80);
        // Pressed over the old button but let go at 20, 20, which must not count as a click.
        UiDriver.Press();
        ClickAt(20, 20);   // let go elsewhere
        Assert.Equal("new old ", clicks);
    }

    [Fact]
    public void Text_fields_take_what_is_typed_until_they_are_left()
    {
        var (name, other, changes) = ("abc", "", 0);
        Open(gui =>
        {
            changes += gui.TextField("name", ref name, height: 40) ? 1 : 0;
            gui.TextField("other", ref other, height: 40);
        });
        // No field has the focus yet, so this text must vanish.
        UiDriver.Type("lost");
        ClickAt(300, 20);
        UiDriver.Type("你x");
        Input.Push(new InputEvent(InputKind.KeyDown, 0, (int)KeyCode.Backspace, 0, 0));
        Input.Push(new InputEvent(InputKind.KeyDown, 0, (int)KeyCode.Home, 0, 0));
        UiDriver.Type("-");
        // Four changes: two typed characters, the backspace and the dash. Home only moves the
        // caret, which puts the dash in front.
        Assert.Equal(("-abc你", "", 4), (name, other, changes));
        Assert.True(Input.IsTyping);
        ClickAt(300, 60);
        UiDriver.Type("b");
        ClickAt(300, 200);
        UiDriver.Type("c");
        Assert.Equal(("-abc你", "b", false), (name, other, Input.IsTyping));
    }

    [Fact]
    public void Scroll_views_follow_wheel_and_bar_and_stop_at_their_ends()
    {
        var position = default(Vector2);
        var pressed = -1;
        Open(gui =>
        {
            using var area = gui.Area(new Rect(0, 0, 200, 100));
            using var view = gui.Scroll(ref position);
            for (var i = 0; i < 20; i++)
                if (gui.Button($"{i}", width: 100, height: 26))
                    pressed = i;
        });
        // A row takes 26 and a gap of 4, so button 3 spans 90 to 116 and holds 95. Scrolled by 60,
        // a click at 5 meets 65 in the content, which is button 2.
        ClickAt(20, 95);
        Assert.Equal(3, pressed);
        UiDriver.Wheel(0, -1);
        Assert.Equal(60, position.Y);
        ClickAt(20, 5);
        Assert.Equal(2, pressed);
        UiDriver.MoveTo(new Vector2(195, 290));
        UiDriver.Drag(new Vector2(0, -150));
        // Twenty rows of 30 without the last gap, less the 100 in view: 496 is the furthest
        // position.
        Assert.Equal(20 * 30 - 4 - 100, position.Y);
        UiDriver.MoveTo(new Vector2(20, 250));
        UiDriver.Wheel(0, 100);
        Assert.Equal(0, position.Y);
    }

    [Fact]
    public void An_error_in_a_window_leaves_the_others_whole()
    {
        var places = new List<Vector2>();
        Open(gui =>
        {
            using var area = gui.Area(new Rect(50, 50, 100, 100));
            using var row = gui.Row();
            throw new InvalidOperationException("expected");
        });
        // The first window throws in this frame too, with its area and row begun, yet the place
        // handed out here must be the origin.
        Open(gui => places.Add(gui.Next().Position));
        Assert.Equal(default, Assert.Single(places));
    }

    [Fact]
    public void Rows_that_change_leave_nothing_to_collect()
    {
        var position = default(Vector2);
        var count = 0;
        Open(gui =>
        {
            using var area = gui.Area(new Rect(0, 0, 400, 300), gui.Skin.Window);
            using var view = gui.Scroll(ref position);
            for (var i = 0; i < 40; i++)
                gui.Label($"{i}: {count++}");
        });
        // These frames let buffers reach their size before garbage is counted; count gives each
        // label a new text all the while.
        for (var i = 0; i < 50; i++)
            EngineHost.Step(0.02f);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 10; i++)
                EngineHost.Step(0.02f);
        }));
    }

    [Fact]
    public void Windows_lines_and_shapes_in_a_picture() => GpuThread.Run(() =>
    {
        var camera = new Scenode("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Transform.Position = new Vector3(-0.7f, 1.5f, -5);
        camera.Transform.Rotation = Quaternion.Euler(12, 0, 0);
        var kinds = Enum.GetValues<ShapeKind>();
        for (var i = 0; i < kinds.Length; i++)
        {
            var shape = Shapes.Make(kinds[i]);
            shape.Transform.Position = new Vector3(i * 1.4f - 0.4f, 0, 0);
            var look = new MaterialPropertyBlock();
            look.SetColor("_Color", new Color(0.3f + 0.3f * i, 0.5f, 0.8f - 0.3f * i));
            shape.GetComponent<MeshRenderer>()!.SetPropertyBlock(look);
        }
        var text = Shapes.MakeText("text");
        text.Font = TextTests.Font;
        text.Transform.Position = new Vector3(-0.4f, 0.8f, 0);
        WorldLines.Drawing += DrawLines;
        var (isOn, name, position) = (true, "name 名", new Vector2(0, 20));
        Open(gui =>
        {
            using var area = gui.Area(new Rect(10, 10, 130, 160), gui.Skin.Window);
            using (gui.Row(gui.Skin.Box))
            {
                gui.Label("Search");
                gui.TextField("name", ref name);
            }
            isOn = gui.Toggle(isOn, "switch");
            gui.Button("Press");
            using var view = gui.Scroll(ref position);
            for (var i = 0; i < 9; i++)
                gui.Label($"row {i} reaches too far", gui.Skin.Label with { TextColor = new Color(0.5f, 1, 0.5f) });
        });
        // The event is static and outlives the test, so the handler would go on drawing in later
        // frames if it stayed.
        WorldLines.Drawing -= DrawLines;
        StoredPicture.Check("sketches", FrameTarget.Texture);

        static void DrawLines()
        {
            WorldLines.Color = new Color(1, 0.8f, 0);
            for (var i = 0; i < 4; i++)
                WorldLines.Add(new Vector3(-1, -1 + i, 0), new Vector3(3, -1 + i, 0));
        }
    });
}
