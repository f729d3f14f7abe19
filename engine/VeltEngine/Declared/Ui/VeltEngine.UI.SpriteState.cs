/*
 * Holds one optional sprite per state; null means none is given.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public struct SpriteState { public Sprite? Highlighted, Pressed, Selected, Disabled; }
