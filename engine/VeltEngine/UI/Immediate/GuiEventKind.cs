namespace VeltEngine.UI.Immediate;

public enum GuiEventKind : byte
{
    /// <summary>Once a frame: what is called now shows.</summary>
    Paint,
    MouseDown, MouseUp, MouseMove,
    /// <summary>The pointer moves with its left button held.</summary>
    MouseDrag,
    Wheel, Key, Text, Composition,
    /// <summary>Somebody has taken the event.</summary>
    Used,
}
