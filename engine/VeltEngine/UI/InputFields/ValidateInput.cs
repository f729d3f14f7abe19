namespace VeltEngine.UI;

/// <summary>Asked for each typed character; what it returns is taken in its place, 0 for nothing.</summary>
public delegate char ValidateInput(string text, int index, char added);
