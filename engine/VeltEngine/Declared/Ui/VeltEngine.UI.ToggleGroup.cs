/*
 * Holds the one setting that Toggles naming this group share.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class ToggleGroup : UIBehaviour { public bool AllowSwitchOff { get; set; } }
