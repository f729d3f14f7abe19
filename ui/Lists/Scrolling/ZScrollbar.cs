/*
 * Makes Scrollbar usable as an IWidget; it adds no state, so its Init, UnInit and ClearAll are
 * empty.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

public sealed class ZScrollbar : Scrollbar, IWidget
{
    public const string DEFAULT_NAME = "ZScrollbar";
    public const string SHORT_NAME = "Scrollbar";

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() { }
    public void UnInit() { }
    public void ClearAll() { }
}
