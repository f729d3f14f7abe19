namespace VeltEngine.UI;

public sealed class RectOffset { public int Left, Right, Top, Bottom; }
