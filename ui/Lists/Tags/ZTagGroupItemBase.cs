/*
 * Finds its ZButton and ZWidget on first use and keeps them; subclasses fill in OnInit and Fresh.
 */
namespace Orvex.ZUi;

/// <summary>One of the buttons of a <see cref="ZTagGroup"/>.</summary>
public class ZTagGroupItemBase : VeltBehaviour
{
    ZButton? _button;
    ZWidget? _zWidget;

    public ZButton button
    {
        get
        {
            if (_button)
                return _button!;
            _button = GetComponent<ZButton>();
            // The field is set first, since an OnInit that reads button would otherwise enter this
            // getter again.
            OnInit();
            return _button!;
        }
    }

    public ZWidget? zWidget => _zWidget ? _zWidget : _zWidget = GetComponent<ZWidget>();

    public virtual void OnInit() { }

    public virtual void Fresh(bool isSelected) { }
}
