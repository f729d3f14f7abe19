namespace VeltEngine;

/// <summary>What an <see cref="InputEvent"/> tells. Positions are pixels from the bottom left of the drawn picture.</summary>
public enum InputKind : byte
{
    /// <summary>Code: a <see cref="KeyCode"/>. Comes again while a key is held, for text fields.</summary>
    KeyDown, KeyUp,
    /// <summary>Text: what was typed, or what the input method has composed so far.</summary>
    Text, Composition,
    /// <summary>X, Y: the position, or the movement when Code is 1 (locked cursor).</summary>
    MouseMove,
    /// <summary>Code: 0 left, 1 right, 2 middle, then extra buttons.</summary>
    MouseDown, MouseUp,
    /// <summary>X, Y: notches to the right and up.</summary>
    Wheel,
    /// <summary>Code: the finger, X, Y: its position.</summary>
    FingerDown, FingerMove, FingerUp, FingerCancel,
    /// <summary>Device: the gamepad, Text: its name.</summary>
    PadAdded, PadRemoved,
    /// <summary>Device: the gamepad, Code: an element of <see cref="Inputix.GamepadTemplate"/>, X: its value.</summary>
    PadButton, PadAxis,
    Motion,
    FocusLost,
}
