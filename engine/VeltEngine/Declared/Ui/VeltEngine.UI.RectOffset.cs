/*
 * Four integer sides; as a class, one instance assigned twice is shared.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public sealed class RectOffset { public int Left, Right, Top, Bottom; }
