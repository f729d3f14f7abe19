/*
 * Holds the colour fades that are under way and moves them on by one step of time at each call of
 * Advance. Start replaces the renderer's earlier fade, and Advance writes the mixed colour and
 * drops a fade when its time is up or its renderer tests false.
 */
namespace VeltEngine.UI;

/// <summary>Renderers on their way to another colour, one fade for each.</summary>
internal static class ColorFades
{
    record struct Fade(CanvasRenderer Renderer, Color From, Color To, float Duration, bool Unscaled, float Time);

    static readonly List<Fade> running = [];

    public static void Start(CanvasRenderer renderer, Color to, float seconds, bool unscaled)
    {
        // Two fades on one renderer would both write its colour, so the older one goes first, also
        // when the new colour is set at once.
        running.RemoveAll(fade => ReferenceEquals(fade.Renderer, renderer));
        if (seconds <= 0)
            renderer.SetColor(to);
        else if (!renderer.GetColor().Equals(to))
            running.Add(new Fade(renderer, renderer.GetColor(), to, seconds, unscaled, 0));
    }

    public static void Advance()
    {
        // Runs backwards, so that RemoveAt moves only entries that were already visited.
        for (var i = running.Count - 1; i >= 0; i--)
        {
            // A copy of the struct: the added time lasts only because the copy is stored again
            // below.
            var fade = running[i];
            if (!fade.Renderer)
            {
                running.RemoveAt(i);
                continue;
            }
            fade.Time += fade.Unscaled ? Time.UnscaledDeltaTime : Time.DeltaTime;
            fade.Renderer.SetColor(Color.Lerp(fade.From, fade.To, Math.Min(fade.Time / fade.Duration, 1)));
            if (fade.Time >= fade.Duration)
                running.RemoveAt(i);
            else
                running[i] = fade;
        }
    }
}
