/*
 * Hands a click to the base class without naming a pressed object, so the target is whatever
 * GetTarget finds at the click itself.
 */
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>Lets clicks through to what lies below.</summary>
public sealed class ClickEventPenetration : PointerPassage, IPointerClickHandler
{
    public const string DEFAULT_NAME = "ClickEventPenetration";
    public const string SHORT_NAME = "ClickEventPenetration";

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    public void OnPointerClick(PointerEventData d) => Click(d);
}
