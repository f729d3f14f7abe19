namespace Orvex.ZUi;

/// <summary>One change of a look. What is zero or empty stays as it is.</summary>
[Serializable]
public sealed class ChangeInfo
{
    public ZUIStateChange.ChangeCompType CompType;
    public Component? Comp;
    public Sprite? Sprite;
    public Texture? Texture;
    public Color Color;
    public string LanguageKey = "";
    public float FontSize;
    public bool IsVisible;
    public float RectScale;
}
