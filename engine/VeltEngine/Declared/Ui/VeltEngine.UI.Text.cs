/*
 * Declares a text graphic as plain properties; text starts empty rather than null and is virtual,
 * so subclasses can react to changes.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class Text : MaskableGraphic { public virtual string text { get; set; } = ""; public Font? Font { get; set; } public int FontSize { get; set; } public FontStyle Style { get; set; } public TextAnchor Alignment { get; set; } }
