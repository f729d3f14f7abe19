/*
 * Choices for text that doesn't fit; Overflow is zero, the default.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Sdft;

public enum Overflow { Overflow, Ellipsis, Truncate }
