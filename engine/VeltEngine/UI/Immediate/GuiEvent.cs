namespace VeltEngine.UI.Immediate;

/// <summary>Why windows run. Places are pixels from the top left of the screen.</summary>
/// <param name="Delta">movement of the pointer, or notches of the wheel to the right and up</param>
/// <param name="Code">a mouse button or a <see cref="KeyCode"/></param>
/// <param name="Place">among the frame's input events</param>
public readonly record struct GuiEvent(GuiEventKind Kind, Vector2 Pointer, Vector2 Delta = default, int Code = 0, string? Text = null, int Place = 0);
