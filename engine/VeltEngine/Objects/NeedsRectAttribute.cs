namespace VeltEngine;

/// <summary>Components of this class, and of those derived from it, stand on a <see cref="RectTransform"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class NeedsRectAttribute : Attribute;
