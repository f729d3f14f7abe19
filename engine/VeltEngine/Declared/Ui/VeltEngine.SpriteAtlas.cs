/*
 * Atlas that looks sprites up by name; GetSprite may return null, so check before use.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public sealed class SpriteAtlas : VeltObject { public Sprite? GetSprite(string name) => throw null!; public bool CanBindTo(Sprite s) => throw null!; public static event Action<SpriteAtlas>? Registered { add { } remove { } } }
