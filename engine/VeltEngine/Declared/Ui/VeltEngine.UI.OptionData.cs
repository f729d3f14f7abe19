/*
 * One dropdown entry; the text starts non-null, but the image may be null.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class OptionData { public string Text = ""; public Sprite? Image; }
