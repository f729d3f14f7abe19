/*
 * Colours per selectable state; a default instance has Multiplier 0, so set it explicitly.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public struct ColorBlock { public Color Normal, Highlighted, Pressed, Selected, Disabled; public float Multiplier, FadeDuration; }
