namespace Halvor.Rendering;

/// <summary>The colour that a style gives to one more thing.</summary>
[Serializable]
public struct CustomRenderProp
{
    public Color color;

    public static CustomRenderProp Lerp(CustomRenderProp a, CustomRenderProp b, float t) => new() { color = Color.Lerp(a.color, b.color, t) };
}
