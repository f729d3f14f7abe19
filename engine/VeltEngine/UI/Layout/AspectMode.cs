namespace VeltEngine.UI;

/// <summary>Which sizes follow from the proportions of a rectangle.</summary>
public enum AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent }
