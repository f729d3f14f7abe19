namespace VeltEngine.Entities;

/// <summary>Runs before the frame is drawn: brings places and bounds up to date.</summary>
public sealed class PresentationUpdateGroup : SystemGroup;
