/*
 * Combinable flags; All is 3, which is Position 1 plus Size 2.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

[Flags] public enum DrivenProperties { None = 0, Position = 1, Size = 2, All = 3 }
