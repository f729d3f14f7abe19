/*
 * Scroll views, whose offset belongs to the caller and is written through a reference. Scroll
 * opens an area shifted by the offset, the caller places controls in it, and disposing the scope
 * runs EndScroll, which learns the content's size only then. It handles the wheel, lets Bar draw
 * or drag each needed bar and limits the offset. The contents stand already by that time, so a new
 * offset shows with the next run.
 */
namespace VeltEngine.UI.Immediate;

public sealed partial class Gui
{
    const float PixelsPerNotch = 60;

    /// <summary>Of the thumb that is dragged: its track on the screen, and where it was taken.</summary>
    (Rect Track, float Grip) dragged;

    /// <summary>Fills the rest of the open area, or what is said, and shows a part of what is inside.</summary>
    public ScrollScope Scroll(ref Vector2 position, float width = 0, float height = 0)
    {
        // Room is read before Next uses it up. If none is left, Next falls back to the height of a
        // line.
        var view = Next(width, height > 0 ? height : Math.Max(0, Room.Y));
        // The upright bar's width is kept free even when no bar shows, so the contents don't
        // change width when one appears.
        view.Width = Math.Max(0, view.Width - Skin.ScrollbarWidth);
        var onScreen = OnScreen(view);
        Open(new Group
        {
            Origin = onScreen.Position - position, Clip = Intersect(Top.Clip, onScreen), Background = -1, IsArea = true,
            Inside = new Rect(0, 0, view.Width, view.Height),
        });
        return new ScrollScope(this, groups.Count, view, ref position);
    }

    void EndScroll(int depth, Rect view, ref Vector2 position)
    {
        // Drops groups left open inside, so that Top is the scroll view's own. Once that is
        // removed too, places count in the outer area again, as view does.
        groups.RemoveRange(depth, groups.Count - depth);
        var content = Top.End;
        groups.RemoveAt(depth - 1);
        var bar = Skin.ScrollbarWidth;
        // The lower bar lies over the view's bottom, so the content grows by as much to let its
        // last line scroll clear.
        if (content.X > view.Width)
            content.Y += bar;
        var most = Most(content - view.Size, default);
        // A view whose content fits leaves the wheel to one around it.
        if (Event.Kind == GuiEventKind.Wheel && IsHovered(view) && most != default)
        {
            position -= new Vector2(-Event.Delta.X, Event.Delta.Y) * PixelsPerNotch;
            Use();
        }
        if (most.Y > 0)
            position.Y = Bar(new Rect(view.X + view.Width, view.Y, bar, view.Height), isUpright: true, position.Y, most.Y, content.Y);
        if (most.X > 0)
            position.X = Bar(new Rect(view.X, view.Y + view.Height - bar, view.Width, bar), isUpright: false, position.X, most.X, content.X);
        position = Most(Least(position, most), default);
    }

    float Bar(Rect track, bool isUpright, float position, float most, float content)
    {
        var length = isUpright ? track.Height : track.Width;
        // The thumb's share of the track is that of the view in the content. With a track of 300
        // and content of 600 it is 150 long and has 150 to travel; at offset 100 of 300 it starts
        // at 50.
        var thumb = Math.Min(length, Math.Max(Skin.ScrollbarWidth, length * length / content));
        var way = Math.Max(1, length - thumb);
        var pointer = isUpright ? Pointer.Y - track.Y : Pointer.X - track.X;
        var start = way * Math.Clamp(position / most, 0, 1);
        var onScreen = OnScreen(track);
        switch (Event.Kind)
        {
            case GuiEventKind.MouseDown when IsPressed(track):
                // Taken on the thumb, it keeps its distance to the pointer; elsewhere its middle
                // jumps there.
                dragged = (onScreen, pointer >= start && pointer < start + thumb ? pointer - start : thumb / 2);
                Use();
                return (pointer - dragged.Grip) / way * most;
            // The track's screen rectangle tells which bar is dragged, so the drag goes on when
            // the pointer leaves it.
            case GuiEventKind.MouseDrag when dragged.Track == onScreen:
                Use();
                return (pointer - dragged.Grip) / way * most;
            case GuiEventKind.MouseUp when dragged.Track == onScreen:
                dragged = default;
                break;
            case GuiEventKind.Paint:
                Fill(track, Skin.Track);
                var margin = (Skin.ScrollbarWidth - Skin.ThumbWidth) / 2;
                Fill(isUpright ? new Rect(track.X + margin, track.Y + start, Skin.ThumbWidth, thumb) : new Rect(track.X + start, track.Y + margin, thumb, Skin.ThumbWidth), Skin.Thumb);
                break;
        }
        return position;
    }

    /// <summary>Ends a scroll view.</summary>
    public readonly ref struct ScrollScope
    {
        readonly Gui gui;
        readonly int depth;
        readonly Rect view;
        readonly ref Vector2 position;

        internal ScrollScope(Gui gui, int depth, Rect view, ref Vector2 position)
        {
            (this.gui, this.depth, this.view) = (gui, depth, view);
            this.position = ref position;
        }

        public void Dispose() => gui.EndScroll(depth, view, ref position);
    }
}
