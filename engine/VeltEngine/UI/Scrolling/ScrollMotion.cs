namespace VeltEngine.UI;

/// <summary>How scrolled content moves, for all that scroll.</summary>
public static class ScrollMotion
{
    const float SlowestSpeed = 1;

    /// <summary>How far content that is drawn past an edge by some way really goes: ever less, and never a whole view.</summary>
    public static float Rubber(float past, float view) => view <= 0 ? 0 : (1 - 1 / (MathF.Abs(past) * 0.55f / view + 1)) * view * MathF.Sign(past);

    /// <summary>Down and right lead on: the content moves up or left. A wheel with one direction moves whatever direction there is.</summary>
    public static Vector2 OfWheel(Vector2 turned, bool horizontal, bool vertical)
    {
        var (right, down) = (turned.X, -turned.Y);
        var on = MathF.Abs(right) > MathF.Abs(down) ? right : down;
        return !horizontal ? new Vector2(0, on) : !vertical ? new Vector2(-on, 0) : new Vector2(-right, down);
    }

    /// <summary>One step of content that nobody holds; the offset would bring it back to its edges.</summary>
    /// <param name="elasticity">The time of a way back; without one it stays beyond the edge.</param>
    /// <param name="rate">The part of the speed that is left after a second; without one it stands at once.</param>
    public static Vector2 Step(Vector2 at, Vector2 offset, ref Vector2 velocity, float? elasticity, float? rate, float dt) => new(
        Step(at.X, offset.X, ref velocity.X, elasticity, rate, dt), Step(at.Y, offset.Y, ref velocity.Y, elasticity, rate, dt));

    static float Step(float at, float offset, ref float speed, float? elasticity, float? rate, float dt)
    {
        var back = elasticity != null && offset != 0;
        if (back)
            at = Mathf.SmoothDamp(at, at + offset, ref speed, elasticity!.Value, float.PositiveInfinity, dt);
        else
            speed *= rate is { } left ? MathF.Pow(left, dt) : 0;
        if (MathF.Abs(speed) < SlowestSpeed)
            speed = 0;
        return back ? at : at + speed * dt;
    }

    /// <summary>
    /// Where the content lies in its view. A content smaller than the view counts as filling it, so that its pivot decides where
    /// it rests.
    /// </summary>
    public static Rect AreaOf(RectTransform content, RectTransform view) => Fill(BoundsOf(content, view), content.Pivot, view.Rect);

    /// <summary>The content as it is, in its view's own units.</summary>
    public static Rect BoundsOf(RectTransform content, RectTransform view)
    {
        var toView = view.WorldToLocal * content.LocalToWorld;
        var r = content.Rect;
        var (min, max) = (new Vector2(float.MaxValue, float.MaxValue), new Vector2(float.MinValue, float.MinValue));
        for (var i = 0; i < 4; i++)
        {
            var p = toView.MultiplyPoint3x4(new Vector3(r.X + (i & 1) * r.Width, r.Y + (i >> 1) * r.Height));
            (min, max) = (new Vector2(Math.Min(min.X, p.X), Math.Min(min.Y, p.Y)), new Vector2(Math.Max(max.X, p.X), Math.Max(max.Y, p.Y)));
        }
        return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    /// <summary>Grows a content to its view, away from its pivot.</summary>
    public static Rect Fill(Rect area, Vector2 pivot, Rect view)
    {
        if (view.Width - area.Width is > 0 and var wide)
            (area.X, area.Width) = (area.X - wide * pivot.X, view.Width);
        if (view.Height - area.Height is > 0 and var high)
            (area.Y, area.Height) = (area.Y - high * pivot.Y, view.Height);
        return area;
    }

    /// <summary>What brings the content back when there is a gap between it and an edge of the view.</summary>
    public static Vector2 OffsetOf(Rect content, Rect view) => new(
        Gap(content.X, content.X + content.Width, view.X, view.X + view.Width),
        -Gap(-content.Y - content.Height, -content.Y, -view.Y - view.Height, -view.Y));

    /// <summary>The left and the upper edge come first.</summary>
    static float Gap(float min, float max, float viewMin, float viewMax)
    {
        const float tolerance = 0.001f;
        return viewMin - min < -tolerance ? viewMin - min : viewMax - max > tolerance ? viewMax - max : 0;
    }
}
