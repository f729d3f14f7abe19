using VeltEngine;

namespace Orvex.Hud;

/// <summary>The eye that sees what floats over heads. Sizes are in units of a screen 1920 x 1080.</summary>
readonly struct HudView
{
    /// <summary>Nearer than this, nothing is drawn.</summary>
    const float Nearest = 0.2f;

    readonly Matrix4x4 worldToClip;
    readonly Vector3 forward;
    readonly Vector2 half;

    /// <param name="pixelsPerUnit">by how much all is enlarged on the window</param>
    /// <param name="factor">the size of all but numbers and tips</param>
    public HudView(Camera camera, float width, float height, float pixelsPerUnit, float factor)
    {
        worldToClip = camera.UnjitteredProjection * camera.WorldToCamera;
        (Eye, forward) = (camera.Transform.Position, camera.Transform.Forward);
        half = new Vector2(width, height) / (2 * pixelsPerUnit);
        Factor = factor;
    }

    public Vector3 Eye { get; }
    public float Factor { get; }
    public Vector2 Size => half * 2;

    /// <summary>What one unit is in the picture, which goes from -1 to 1.</summary>
    public Vector2 Unit => new(1 / half.X, 1 / half.Y);

    public bool IsInFront(Vector3 place, out float distance)
    {
        var way = place - Eye;
        distance = way.Length;
        return Vector3.Dot(way, forward) > Nearest;
    }

    /// <summary>From the lower left corner of the screen.</summary>
    public Vector2 PointOf(Vector3 place)
    {
        var clip = worldToClip * new Vector4(place.X, place.Y, place.Z, 1);
        return new((clip.X / clip.W + 1) * half.X, (clip.Y / clip.W + 1) * half.Y);
    }

    /// <summary>What something covers, from the lower left corner of the screen.</summary>
    /// <param name="bounds">about the place</param>
    public Rect AreaOf(Vector3 place, in Rect bounds, float scale)
    {
        var point = PointOf(place);
        return new Rect(point.X + bounds.X * scale, point.Y + bounds.Y * scale, bounds.Width * scale, bounds.Height * scale);
    }

    public bool IsOnScreen(in Rect area) => area.X < 2 * half.X && area.Y < 2 * half.Y && area.X + area.Width > 0 && area.Y + area.Height > 0;
}
