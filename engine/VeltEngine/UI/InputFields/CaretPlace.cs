namespace VeltEngine.UI;

/// <summary>Where a caret stands in a text, in the text's own units.</summary>
public readonly record struct CaretPlace(float X, float Bottom, float Top, int Line);
