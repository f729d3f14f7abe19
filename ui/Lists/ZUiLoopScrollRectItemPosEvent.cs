namespace Orvex.ZUi;

/// <summary>Marks cells whose place scripts want to know.</summary>
public sealed class ZUiLoopScrollRectItemPosEvent : VeltBehaviour;
