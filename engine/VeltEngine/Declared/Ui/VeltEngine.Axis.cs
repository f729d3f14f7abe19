/*
 * Layout axis, with fixed numbers so stored or cast values stay stable.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public enum Axis { Horizontal = 0, Vertical = 1 }
