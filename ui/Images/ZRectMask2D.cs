using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Shows what lies below it only within its rectangle.</summary>
public sealed class ZRectMask2D : RectMask2D, IWidget
{
    public const string DEFAULT_NAME = "ZRectMask2D";
    public const string SHORT_NAME = "RMask2D";

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() { }

    public void UnInit() => ClearAll();

    public void ClearAll() { }
}
