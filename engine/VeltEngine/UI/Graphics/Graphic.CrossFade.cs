namespace VeltEngine.UI;

public abstract partial class Graphic
{
    /// <summary>Fades the renderer's colour, a factor beside <see cref="color"/>, which scripts keep for themselves.</summary>
    public void CrossFadeColor(Color target, float seconds, bool ignoreTimeScale, bool useAlpha)
    {
        var present = Renderer.GetColor();
        if (!useAlpha)
            target.A = present.A;
        ColorFades.Start(Renderer, target, seconds, ignoreTimeScale);
    }

    public void CrossFadeAlpha(float alpha, float seconds, bool ignoreTimeScale)
    {
        var target = Renderer.GetColor();
        target.A = alpha;
        ColorFades.Start(Renderer, target, seconds, ignoreTimeScale);
    }
}
