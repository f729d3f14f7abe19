/*
 * UI behaviour with an optional PointerInput to replace the input source; null means none.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public sealed class InputModule : UIBehaviour { public PointerInput? InputOverride { get; set; } }
