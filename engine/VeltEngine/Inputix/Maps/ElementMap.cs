using VeltEngine;

namespace Inputix;

/// <summary>Which action an element of a controller moves. On a keyboard the key counts, elsewhere the element.</summary>
public readonly record struct ElementMap(int Action, int Element, KeyCode Key = KeyCode.None, KeyCode Modifier = KeyCode.None, bool IsNegative = false);
