namespace Orvex.ZUi;

/// <summary>For parts that a template may leave out.</summary>
static class PartExtensions
{
    /// <summary>By the <see cref="ZUIComp"/> beside it.</summary>
    public static void Show(this Component? part, bool isShown)
    {
        if (part && part!.GetComponent<ZUIComp>() is { } comp)
            comp.SetVisible(isShown, false);
    }

    public static void Fill(this ZImage? image, float amount)
    {
        if (image)
            image!.SetFillAmount(amount);
    }
}
