/*
 * Scroll limits for ScrollRect; Unrestricted is zero and so its initial setting.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public enum MovementType { Unrestricted = 0, Elastic = 1, Clamped = 2 }
